import {
  backdrop,
  bars,
  box,
  disc,
  donut,
  group,
  PAINTS,
  type Paint,
  phone,
  round,
  series,
  shape,
  sheet,
  sparkle,
  star,
  stroke,
  textLines,
} from './brush';
import { type Dice, dice } from './randomness';

/**
 * Covers and portfolio pictures: a scene for each category of services and for some of their parts, varied
 * by its seed. No words, since the drawing side has no fonts.
 */
type Scene = (d: Dice, p: Paint) => string;

const programming: Scene = (d, p) => {
  const code = series(11, (i) => {
    const indent = d.whole(0, 3) * 26;
    const first = d.whole(40, 120);
    return (
      box(190 + indent, 212 + i * 26, first, 11, 5, d.pick([p.bright, p.warm, '#f472b6'])) +
      box(200 + indent + first, 212 + i * 26, d.whole(50, 170), 11, 5, '#ffffff', 'opacity="0.35"')
    );
  }).join('');
  const screen =
    sheet(140, 130, 470, 390, 20, '#111827') +
    series(3, (i) => disc(168 + i * 24, 158, 8, ['#f87171', '#fbbf24', '#34d399'][i]!)).join('') +
    box(140, 182, 470, 2, 0, '#ffffff', 'opacity="0.12"') +
    code;
  const cards = series(3, (i) =>
    [
      box(520, 250 + i * 78, 144, 64, 12, p.soft),
      disc(548, 282 + i * 78, 16, i === 1 ? p.warm : p.bright),
      textLines(d, 576, 268 + i * 78, 74, 2, p.ink),
    ].join(''),
  ).join('');
  return screen + phone(498, 176, 376, box(520, 216, 100, 16, 8, p.ink) + cards, p);
};

const design: Scene = (d, p) => {
  const marks = [
    () =>
      series(8, (i) =>
        group(`rotate(${i * 45} 400 280)`, [
          `<ellipse cx="400" cy="212" rx="26" ry="62" fill="${i % 2 ? p.bright : p.warm}" opacity="0.88"/>`,
        ]),
      ).join('') + disc(400, 280, 20, p.ink),
    () =>
      shape(star(400, 280, 120, 92, 8, Math.PI / 8), p.ink) +
      shape(star(400, 280, 92, 50, 8), p.warm) +
      shape(star(400, 280, 50, 30, 8, Math.PI / 8), p.paper),
    () =>
      shape('M310 370L400 170L490 370Z', p.bright) +
      shape('M355 370L400 270L445 370Z', p.paper) +
      disc(470, 200, 34, p.warm),
    () =>
      disc(360, 280, 82, p.bright, 'opacity="0.9"') +
      disc(440, 280, 82, p.warm, 'opacity="0.8"') +
      shape('M400 208a82 82 0 0 1 0 144a82 82 0 0 1 0-144Z', p.ink),
  ];
  return (
    sheet(190, 110, 420, 340, 24, p.paper) +
    d.pick(marks)() +
    [p.ink, p.bright, p.warm, p.soft, p.from]
      .map((colour, i) => sheet(196 + i * 84, 478, 70, 54, 14, colour))
      .join('')
  );
};

const writing: Scene = (d, p) =>
  group('rotate(-7 400 300)', [
    sheet(210, 90, 330, 420, 14, p.soft),
    textLines(d, 250, 150, 250, 13, p.ink),
  ]) +
  group('rotate(4 400 300)', [
    sheet(260, 100, 330, 420, 14, p.paper),
    box(300, 140, 150, 20, 8, p.bright),
    textLines(d, 300, 190, 250, 12, p.ink),
  ]) +
  group(`rotate(${d.whole(36, 46)} 600 330)`, [
    box(586, 130, 34, 260, 8, p.warm),
    box(586, 130, 34, 40, 8, p.ink),
    shape('M586 390H620L603 440Z', '#fde8c8'),
    shape('M597 422H609L603 440Z', p.ink),
  ]);

const marketing: Scene = (d, p) =>
  sheet(120, 150, 340, 320, 24, p.paper) +
  bars(d, 160, 430, 270, 210, p) +
  stroke('M168 330L236 300L300 262L420 190M376 184L424 186L420 234', p.ink, 9) +
  phone(
    500,
    110,
    400,
    box(522, 160, 156, 150, 14, p.bright) +
      sparkle(600, 234, 48, p.paper) +
      shape('M538 352c-14-20-44-4-30 18l30 28l30-28c14-22-16-38-30-18Z', p.warm) +
      textLines(d, 586, 346, 84, 3, p.ink) +
      textLines(d, 524, 424, 150, 2, p.ink),
    p,
  ) +
  shape('M92 118l84-40v96l-84-40Z', p.warm) +
  box(70, 112, 30, 34, 8, p.paper);

const animation: Scene = (d, p) =>
  series(5, (i) =>
    disc(
      230 + i * 70,
      400 - Math.sin((i / 4) * Math.PI) * 190,
      56,
      p.warm,
      `opacity="${0.2 + i * 0.2}"`,
    ),
  ).join('') +
  stroke('M230 400C270 150 470 150 510 400', p.paper, 4, 'stroke-dasharray="4 16"') +
  group(`rotate(${d.whole(-14, 14)} 590 250)`, [
    sheet(520, 160, 150, 150, 30, p.bright),
    disc(572, 222, 12, p.ink),
    disc(620, 222, 12, p.ink),
    stroke('M568 258q28 26 56 0', p.ink, 8),
  ]) +
  sheet(120, 470, 560, 70, 18, p.paper) +
  series(9, (i) =>
    shape(star(164 + i * 59, 505, 15, 15 * 0.72, 4), i % 3 === 0 ? p.warm : p.bright),
  ).join('');

const editing: Scene = (d, p) =>
  sheet(150, 80, 500, 300, 22, '#0b1020') +
  box(166, 96, 468, 268, 12, p.bright) +
  shape('M166 300l120-110l90 84l70-54l188 124H178a12 12 0 0 1-12-12Z', p.ink, 'opacity="0.55"') +
  disc(540, 160, 32, p.warm) +
  disc(400, 230, 52, '#ffffff', 'opacity="0.94"') +
  shape('M384 200L430 230L384 260Z', p.ink) +
  sheet(100, 410, 600, 140, 20, '#111827') +
  series(3, (row) => {
    let x = 124;
    return series(6, () => {
      const w = d.whole(48, 120);
      const clip =
        x + w < 680 ? box(x, 430 + row * 36, w, 26, 7, d.pick([p.bright, p.warm, p.soft])) : '';
      x += w + 8;
      return clip;
    }).join('');
  }).join('') +
  box(d.whole(260, 520), 402, 5, 156, 2, '#ef4444');

const photography: Scene = (d, p) =>
  group(`rotate(${d.whole(-9, -3)} 300 260)`, [
    sheet(110, 80, 350, 300, 10, '#ffffff'),
    box(130, 100, 310, 220, 4, p.soft),
    disc(370, 158, 34, p.warm),
    shape('M130 320L220 200L290 278L340 226L440 320Z', p.bright),
    shape('M130 320L190 262L260 320Z', p.ink, 'opacity="0.6"'),
  ]) +
  sheet(350, 280, 330, 220, 34, '#1f2937') +
  box(440, 250, 120, 50, 14, '#1f2937') +
  box(350, 330, 330, 26, 0, p.warm) +
  disc(515, 396, 88, '#0b1020') +
  disc(515, 396, 68, '#334155') +
  disc(515, 396, 48, p.bright) +
  disc(515, 396, 26, '#0b1020') +
  disc(494, 374, 14, '#ffffff', 'opacity="0.7"') +
  disc(640, 312, 10, '#f87171');

function wave(d: Dice, y: number, colour: string, more = '') {
  return series(27, (i) => {
    const swell = Math.sin((i / 26) * Math.PI);
    const h = 20 + swell * (40 + d.next() * 170);
    return box(82 + i * 24, y - h / 2, 12, h, 6, colour, more);
  }).join('');
}

const voice: Scene = (d, p) =>
  wave(d, 300, p.paper, 'opacity="0.4"') +
  stroke('M290 290v30a110 110 0 0 0 220 0v-30M400 430v70M330 504h140', p.paper, 18) +
  sheet(326, 90, 148, 286, 74, p.warm) +
  series(5, (i) => box(348, 150 + i * 26, 104, 9, 4, p.ink, 'opacity="0.5"')).join('') +
  box(326, 300, 148, 16, 0, p.ink);

const music: Scene = (d, p) =>
  wave(d, 460, p.bright, 'opacity="0.65"') +
  disc(354, 296, 206, '#000000', 'opacity="0.18"') +
  disc(350, 280, 200, '#111827') +
  series(5, (i) =>
    disc(350, 280, 96 + i * 20, 'none', 'stroke="#ffffff" stroke-width="2" opacity="0.14"'),
  ).join('') +
  disc(350, 280, 74, p.warm) +
  disc(350, 280, 12, p.paper) +
  stroke('M620 110v150l-110 96', p.paper, 14) +
  disc(620, 104, 28, p.paper) +
  group(`translate(${d.whole(560, 600)} 380)`, [
    stroke('M20 92V10l78-18v80', p.paper, 12),
    disc(2, 94, 22, p.paper),
    disc(80, 74, 22, p.paper),
  ]);

const business: Scene = (d, p) =>
  sheet(130, 90, 460, 290, 18, p.paper) +
  donut(258, 232, 62, 34, [p.bright, p.warm, p.soft, p.ink]) +
  textLines(d, 366, 150, 180, 3, p.ink) +
  bars(d, 366, 340, 190, 110, p, 5) +
  sheet(400, 330, 280, 190, 26, p.warm) +
  stroke('M490 330v-26a20 20 0 0 1 20-20h60a20 20 0 0 1 20 20v26', p.ink, 16) +
  box(400, 404, 280, 12, 0, p.ink, 'opacity="0.5"') +
  box(516, 390, 48, 40, 10, p.paper);

const finance: Scene = (d, p) =>
  sheet(150, 90, 260, 420, 24, p.paper) +
  box(176, 116, 208, 74, 12, p.ink) +
  box(270, 146, 94, 16, 8, p.bright) +
  series(12, (i) =>
    box(176 + (i % 3) * 72, 214 + Math.floor(i / 3) * 70, 60, 54, 12, i === 11 ? p.warm : p.soft),
  ).join('') +
  series(3, (pile) => {
    const high = d.whole(3, 5) + pile * 2;
    const x = 470 + pile * 84;
    return series(high, (i) => {
      const y = 500 - i * 24;
      return (
        `<ellipse cx="${x}" cy="${y + 10}" rx="42" ry="15" fill="#b45309"/>` +
        `<ellipse cx="${x}" cy="${y}" rx="42" ry="15" fill="#fbbf24"/>` +
        `<ellipse cx="${x}" cy="${y}" rx="28" ry="9" fill="#fde68a"/>`
      );
    }).join('');
  }).join('');

const engineering: Scene = (d, p) => {
  const grid =
    series(16, (i) => box(i * 50, 0, 2, 600, 0, p.paper, 'opacity="0.1"')).join('') +
    series(12, (i) => box(0, i * 50, 800, 2, 0, p.paper, 'opacity="0.1"')).join('');
  const tower = (x: number, w: number, h: number, face: string, side: string) => {
    const top = 500 - h;
    const lean = w * 0.45;
    const windows = series(Math.floor(h / 44), (row) =>
      series(3, (col) =>
        box(
          x + 14 + (col * (w - 20)) / 3,
          top + 18 + row * 42,
          (w - 50) / 3,
          22,
          3,
          d.next() > 0.3 ? p.warm : p.paper,
          'opacity="0.9"',
        ),
      ).join(''),
    ).join('');
    return (
      shape(`M${x + w} ${top}l${lean} ${-lean * 0.5}V${500 - lean * 0.5}L${x + w} 500Z`, side) +
      shape(`M${x} ${top}l${lean} ${-lean * 0.5}h${w}l${-lean} ${lean * 0.5}Z`, p.soft) +
      box(x, top, w, h, 0, face) +
      windows
    );
  };
  return (
    grid +
    tower(150, 120, d.whole(190, 260), p.bright, p.ink) +
    tower(320, 150, d.whole(300, 370), p.ink, '#0b1020') +
    tower(540, 120, d.whole(150, 240), p.bright, p.ink) +
    box(90, 500, 640, 12, 6, p.paper)
  );
};

const education: Scene = (d, p) =>
  shape('M400 470C340 420 230 410 130 440V210C230 180 340 190 400 240Z', p.paper) +
  shape('M400 470C460 420 570 410 670 440V210C570 180 460 190 400 240Z', p.soft) +
  stroke('M400 240V470', p.ink, 6, 'opacity="0.4"') +
  series(5, (i) =>
    [
      stroke(`M170 ${256 + i * 34}q100 -22 190 14`, p.ink, 8, 'opacity="0.25"'),
      stroke(`M440 ${270 + i * 34}q90 -36 ${d.whole(120, 190)} -14`, p.ink, 8, 'opacity="0.25"'),
    ].join(''),
  ).join('') +
  shape('M400 70L570 138L400 206L230 138Z', p.ink) +
  shape('M310 176v48q90 50 180 0v-48L400 212Z', p.bright) +
  stroke('M556 142v74', p.warm, 7) +
  disc(556, 226, 13, p.warm);

const data: Scene = (d, p) =>
  sheet(110, 90, 580, 420, 24, p.paper) +
  box(110, 90, 128, 420, 24, p.ink) +
  series(5, (i) =>
    box(134, 134 + i * 44, 80, 14, 7, i === 1 ? p.warm : '#ffffff', 'opacity="0.75"'),
  ).join('') +
  series(3, (i) => box(262 + i * 138, 116, 124, 74, 14, p.soft)).join('') +
  series(3, (i) => box(280 + i * 138, 138, 54, 12, 6, [p.bright, p.warm, p.ink][i]!)).join('') +
  stroke(
    `M272 ${d.whole(300, 340)}${series(6, (i) => `L${316 + i * 44} ${d.whole(216, 340)}`).join('')}`,
    p.bright,
    8,
  ) +
  donut(608, 282, 44, 26, [p.warm, p.bright, p.ink]) +
  series(4, (i) =>
    [
      box(272, 376 + i * 30, 90, 12, 6, p.ink, 'opacity="0.5"'),
      box(390, 376 + i * 30, d.whole(90, 270), 12, 6, p.bright),
    ].join(''),
  ).join('');

const consulting: Scene = (d, p) =>
  stroke(
    'M90 500C220 500 200 380 330 380S430 250 560 250S610 130 710 110',
    p.paper,
    16,
    'opacity="0.55" stroke-dasharray="2 34"',
  ) +
  disc(404, 312, 172, '#000000', 'opacity="0.14"') +
  disc(400, 298, 170, p.paper) +
  disc(400, 298, 142, p.soft) +
  series(12, (i) =>
    group(`rotate(${i * 30} 400 298)`, [box(396, 166, 8, i % 3 ? 14 : 28, 4, p.ink)]),
  ).join('') +
  group(`rotate(${d.whole(18, 70)} 400 298)`, [
    shape('M400 180L428 298H372Z', p.warm),
    shape('M400 416L428 298H372Z', p.ink),
  ]) +
  disc(400, 298, 14, p.paper) +
  shape('M690 60v120M690 60l70 26l-70 28Z', p.warm, `stroke="${p.paper}" stroke-width="8"`);

const intelligence: Scene = (d, p) => {
  const layers = [3, 5, 5, 2];
  const place = (layer: number, node: number) => ({
    x: 150 + layer * 166,
    y: 300 + (node - (layers[layer]! - 1) / 2) * 92,
  });
  const links = layers.slice(0, -1).flatMap((count, layer) =>
    series(count, (from) =>
      series(layers[layer + 1]!, (to) => {
        const a = place(layer, from);
        const b = place(layer + 1, to);
        return stroke(
          `M${a.x} ${a.y}L${b.x} ${b.y}`,
          p.paper,
          3,
          `opacity="${d.next() > 0.6 ? 0.7 : 0.2}"`,
        );
      }).join(''),
    ),
  );
  const nodes = layers.flatMap((count, layer) =>
    series(count, (node) => {
      const { x, y } = place(layer, node);
      return (
        disc(x, y + 6, 28, '#000000', 'opacity="0.15"') +
        disc(x, y, 27, p.paper) +
        disc(x, y, 16, d.pick([p.bright, p.warm, p.ink]))
      );
    }),
  );
  return (
    links.join('') + nodes.join('') + sparkle(704, 120, 44, p.warm) + sparkle(748, 186, 22, p.paper)
  );
};

const shop: Scene = (d, p) =>
  sheet(150, 200, 500, 330, 16, p.paper) +
  box(180, 320, 190, 210, 8, p.ink) +
  box(194, 334, 162, 196, 4, p.bright, 'opacity="0.5"') +
  box(400, 320, 220, 140, 8, p.soft) +
  series(3, (i) =>
    box(420 + i * 66, d.whole(368, 398), 46, 62, 8, [p.warm, p.bright, p.ink][i]!),
  ).join('') +
  series(8, (i) =>
    shape(`M${134 + i * 66.5} 130h66.5v120a33.25 33.25 0 0 1-66.5 0Z`, i % 2 ? p.paper : p.warm),
  ).join('') +
  box(134, 118, 532, 22, 8, p.ink);

const phones: Scene = (d, p) => {
  const list = (x: number, y: number) =>
    box(x + 22, y + 50, 126, 74, 12, p.bright) +
    series(4, (i) =>
      [
        disc(x + 38, y + 156 + i * 44, 14, i % 2 ? p.warm : p.soft),
        textLines(d, x + 62, y + 148 + i * 44, 80, 1, p.ink),
      ].join(''),
    ).join('');
  const chart = (x: number, y: number) =>
    donut(x + 85, y + 116, 40, 22, [p.warm, p.bright, p.soft]) +
    bars(d, x + 24, y + 300, 130, 100, p, 5);
  return (
    group('rotate(-8 200 300)', [phone(120, 150, 340, chart(120, 150), p)]) +
    group('rotate(8 600 300)', [phone(510, 150, 340, chart(510, 150), p)]) +
    phone(304, 100, 392, list(314, 110), p)
  );
};

const racks: Scene = (d, p) =>
  series(4, (i) =>
    [
      sheet(200, 92 + i * 106, 400, 88, 16, i % 2 ? p.ink : '#111827'),
      series(3, (light) =>
        disc(236 + light * 30, 136 + i * 106, 8, d.pick(['#34d399', '#34d399', p.warm])),
      ).join(''),
      series(7, (slot) =>
        box(350 + slot * 32, 112 + i * 106, 18, 48, 5, '#ffffff', 'opacity="0.18"'),
      ).join(''),
    ].join(''),
  ).join('');

const packaging: Scene = (d, p) =>
  shape('M190 210l150-60l150 60v240l-150 64l-150-64Z', p.paper) +
  shape('M340 270l150-60v240l-150 64Z', p.soft) +
  shape('M190 210l150-60l150 60l-150 60Z', p.bright) +
  shape(star(262, 360, 44, 30, d.pick([6, 8, 12])), p.warm) +
  textLines(d, 366, 340, 90, 3, p.ink) +
  sheet(530, 230, 120, 280, 34, p.warm) +
  box(552, 176, 76, 62, 10, p.ink) +
  box(530, 310, 120, 120, 0, p.paper) +
  disc(590, 370, 34, p.bright);

const landscape: Scene = (d, p) =>
  sheet(120, 90, 560, 420, 14, p.paper) +
  box(140, 110, 520, 380, 4, p.soft) +
  disc(d.whole(260, 540), 200, 52, p.warm) +
  shape('M140 360C240 290 320 330 420 300S600 270 660 320V490H140Z', p.bright) +
  shape('M140 430C260 380 380 430 480 400S620 400 660 420V490H140Z', p.ink, 'opacity="0.75"') +
  series(3, (i) => {
    const x = 220 + i * 150;
    return (
      stroke(`M${x} 470q8 -70 4 -130`, '#78503a', 12) +
      series(6, (leaf) =>
        group(`rotate(${leaf * 36 - 90} ${x + 4} 340)`, [
          `<ellipse cx="${x + 4}" cy="302" rx="9" ry="40" fill="#15803d"/>`,
        ]),
      ).join('')
    );
  }).join('');

const posts: Scene = (d, p) =>
  series(6, (i) => {
    const x = 150 + (i % 3) * 172;
    const y = 96 + Math.floor(i / 3) * 212;
    const ground = [p.bright, p.paper, p.warm, p.ink, p.soft, p.bright][(i + d.whole(0, 5)) % 6]!;
    const inside = [
      () => shape(star(x + 78, y + 84, 46, 20, 5), p.paper),
      () => disc(x + 78, y + 84, 42, p.warm) + disc(x + 92, y + 72, 14, p.paper),
      () => textLines(d, x + 28, y + 60, 100, 3, p.ink === ground ? p.paper : p.ink),
    ];
    return sheet(x, y, 156, 196, 16, ground) + inside[i % 3]!();
  }).join('');

const bubbles: Scene = (d, p) =>
  sheet(130, 100, 360, 150, 34, p.paper) +
  shape('M170 240l-20 54l70-48Z', p.paper) +
  textLines(d, 170, 140, 270, 3, p.ink) +
  sheet(320, 300, 360, 150, 34, p.bright) +
  shape('M640 440l20 54l-70-48Z', p.bright) +
  textLines(d, 360, 340, 270, 3, p.paper) +
  sparkle(590, 180, 44, p.warm) +
  sparkle(200, 400, 26, p.paper);

const floorPlan: Scene = (d, p) => {
  const split = d.whole(340, 460);
  const wall = (path: string) => stroke(path, p.ink, 14);
  return (
    sheet(130, 80, 540, 440, 10, p.paper) +
    box(170, 120, split - 170, 170, 0, p.soft) +
    box(split, 290, 630 - split, 190, 0, p.soft) +
    wall('M170 120H630V480H170Z') +
    wall(`M${split} 120V230M170 290H${split - 70}M${split} 290H630M${split} 400V480`) +
    stroke(`M${split - 70} 290a70 70 0 0 1 70-70`, p.bright, 5) +
    box(200, 150, 96, 70, 10, p.bright) +
    disc(540, 210, 42, p.warm) +
    series(5, (i) => box(200 + i * 20, 400, 14, 66, 0, p.bright, 'opacity="0.6"')).join('') +
    box(split + 40, 330, 110, 46, 14, p.warm)
  );
};

const room: Scene = (d, p) =>
  box(-80, 430, 960, 260, 0, p.ink, 'opacity="0.35"') +
  sheet(d.whole(170, 230), 90, 170, 130, 6, p.paper) +
  sheet(430, 110, 100, 100, 6, p.warm) +
  sheet(170, 310, 420, 130, 40, p.bright) +
  box(150, 350, 90, 120, 30, p.bright) +
  box(520, 350, 90, 120, 30, p.bright) +
  box(230, 380, 300, 70, 16, p.soft) +
  box(260, 330, 80, 70, 18, p.warm) +
  stroke('M670 470V220', p.ink, 8) +
  shape('M620 230l24-80h52l24 80Z', p.warm) +
  `<ellipse cx="380" cy="520" rx="250" ry="30" fill="${p.paper}" opacity="0.5"/>`;

/** Arabic letters as a calligrapher draws them: with one wide stroke. */
const LETTERS = [
  'M470 196C428 150 340 166 342 224C344 268 392 276 452 262C350 282 296 340 312 400C330 462 436 474 506 428',
  'M448 248a52 52 0 1 0-30 48M448 240C470 352 410 424 296 432',
  'M322 452C300 330 316 262 380 236C424 190 492 226 476 274C458 318 392 306 372 262',
];

const lettering: Scene = (d, p) =>
  sheet(190, 90, 420, 420, 24, p.paper) +
  disc(400, 300, 178, p.soft) +
  stroke(d.pick(LETTERS), p.ink, 38) +
  series(4, (i) =>
    group(`rotate(${i * 90 + 45} 400 300)`, [shape(star(400, 122, 20, 20 * 0.7, 4), p.warm)]),
  ).join('');

const twoTongues: Scene = (d, p) =>
  sheet(110, 100, 270, 350, 18, p.paper) +
  box(146, 140, 110, 20, 8, p.bright) +
  textLines(d, 146, 190, 198, 8, p.ink) +
  sheet(420, 150, 270, 350, 18, p.ink) +
  group('translate(1110 0) scale(-1 1)', [
    box(456, 190, 110, 20, 8, p.warm),
    textLines(d, 456, 240, 198, 8, p.paper),
  ]) +
  disc(400, 300, 62, p.warm) +
  stroke('M366 284h62l-18-18M434 318h-62l18 18', p.ink, 10);

const invitation: Scene = (d, p) =>
  group(`rotate(${d.whole(-6, 6)} 400 250)`, [
    sheet(250, 70, 300, 380, 12, p.paper),
    box(268, 88, 264, 344, 6, 'none', `stroke="${p.warm}" stroke-width="4"`),
    series(8, (i) =>
      group(`rotate(${i * 45} 400 180)`, [
        `<ellipse cx="400" cy="146" rx="13" ry="30" fill="${i % 2 ? p.bright : p.warm}"/>`,
      ]),
    ).join(''),
    disc(400, 180, 13, p.ink),
    series(3, (i) => box(340 + i * 20, 258 + i * 30, 120 - i * 40, 10, 5, p.ink)).join(''),
  ]) +
  sheet(170, 350, 460, 190, 14, p.soft) +
  shape('M170 364L400 486L630 364V350H170Z', p.bright) +
  disc(400, 470, 30, p.warm);

const menu: Scene = (d, p) =>
  sheet(120, 80, 300, 440, 14, p.paper) +
  box(190, 116, 160, 24, 10, p.warm) +
  series(7, (i) =>
    [
      box(152, 176 + i * 44, d.whole(100, 150), 12, 6, p.ink, 'opacity="0.6"'),
      box(350, 176 + i * 44, 38, 12, 6, p.bright),
    ].join(''),
  ).join('') +
  disc(556, 316, 148, '#000000', 'opacity="0.14"') +
  disc(552, 306, 146, p.paper) +
  disc(552, 306, 104, p.soft) +
  series(7, (i) =>
    group(`rotate(${i * 51} 552 306)`, [
      `<ellipse cx="552" cy="254" rx="20" ry="34" fill="${i % 2 ? p.warm : '#16a34a'}"/>`,
    ]),
  ).join('') +
  disc(552, 306, 34, p.bright);

const SCENES: Readonly<Record<string, Scene>> = {
  'programming-tech': programming,
  'design-creative': design,
  'writing-translation': writing,
  'digital-marketing': marketing,
  'video-animation': animation,
  'video-editing': editing,
  photography,
  audio: voice,
  'audio-music': music,
  business,
  'finance-accounting': finance,
  'engineering-architecture': engineering,
  'education-training': education,
  data,
  consulting,
  'ai-services': intelligence,
  // Subcategories with a picture of their own.
  'online-stores': shop,
  'mobile-apps': phones,
  'ui-ux-design': phones,
  'support-servers': racks,
  'print-design': packaging,
  illustration: landscape,
  'social-media-design': posts,
  'social-management': posts,
  chatbots: bubbles,
  translation: twoTongues,
  'house-plans': floorPlan,
  'interior-design': room,
  'voice-over': voice,
  podcasts: voice,
  // For single services and works, which name them.
  'arabic-lettering': lettering,
  invitations: invitation,
  menus: menu,
};

export const hasScene = (name: string) => Object.hasOwn(SCENES, name);

/** Scenes with light lines straight on the ground, which must be dark there. */
const ON_DARK: readonly Scene[] = [
  voice,
  music,
  animation,
  consulting,
  intelligence,
  engineering,
  room,
];
/** Scenes that read wrongly in a mirror: code, growth, a play button, notes. */
const ONE_WAY: readonly Scene[] = [programming, marketing, editing, music, phones, lettering];
const DARK_PAINTS = PAINTS.slice(0, 7);

/** The vector drawing of a scene, or null when no scene has this name. */
export function drawScene(name: string, seed: string): string | null {
  const scene = hasScene(name) ? SCENES[name] : undefined;
  if (!scene) return null;
  const d = dice(`${name}/${seed}`);
  const p = d.pick(ON_DARK.includes(scene) ? DARK_PAINTS : PAINTS);
  const flip = ONE_WAY.includes(scene) ? 1 : d.pick([1, -1]);
  const zoom = d.whole(94, 112) / 100;
  const turn = d.pick(['x2="1" y2="1"', 'x2="0" y2="1"', 'x1="1" x2="0" y2="1"']);
  return [
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 600">',
    `<linearGradient id="ground" ${turn}><stop stop-color="${p.from}"/><stop offset="1" stop-color="${p.to}"/></linearGradient>`,
    '<rect width="800" height="600" fill="url(#ground)"/>',
    backdrop(d, p),
    group(
      `translate(400 300) scale(${round(flip * zoom * 100) / 100} ${zoom}) translate(-400 -300)`,
      [scene(d, p)],
    ),
    '</svg>',
  ].join('');
}

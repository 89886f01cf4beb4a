import { appendFile } from './upload';

// biome-ignore lint/suspicious/noReactNativeDeepImports: tests run in Node, which has a form data of its own
const { default: PhoneForm } = require('react-native/Libraries/Network/FormData');

test.each([
  ['تقرير المشروع.pdf', 'تقرير المشروع.pdf'],
  ['فاتورة 5/2026 "أ".pdf', 'فاتورة 5_2026 %22أ%22.pdf'],
  ['a\r\nx-evil: 1.pdf', 'a  x-evil: 1.pdf'],
])('%j is sent as %j', async (name, sent) => {
  const form = new PhoneForm();
  form.append('purpose', 'chat');
  await appendFile(form, 'file', { uri: 'file:///copy', type: 'application/pdf', name });
  await appendFile(form, 'more', { uri: 'file:///copy', type: 'image/png', name: 'b.png' });

  const headers = form.getParts().map((part: { headers: object }) => part.headers);
  expect(headers).toEqual([
    { 'content-disposition': 'form-data; name="purpose"' },
    {
      'content-disposition': `form-data; name="file"; filename="${sent}"`,
      'content-type': 'application/pdf',
    },
    {
      'content-disposition': 'form-data; name="more"; filename="b.png"',
      'content-type': 'image/png',
    },
  ]);
});

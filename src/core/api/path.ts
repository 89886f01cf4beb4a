/** Builds a request path; every value becomes one percent-encoded segment. */
export function path(texts: TemplateStringsArray, ...values: (string | number)[]): string {
  return texts.reduce((built, text, i) => `${built}${segment(values[i - 1] ?? '')}${text}`);
}

function segment(value: string | number): string {
  const encoded = encodeURIComponent(value);
  // Addresses are normalised with "%2E" read as a dot, so these two would climb out of their place.
  return encoded === '.' || encoded === '..' ? encoded.replaceAll('.', '%252E') : encoded;
}

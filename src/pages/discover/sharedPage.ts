import { or, record, text } from '@/core/read';

const page = or(
  record({ url: or(text, ''), data: or(record({ name: text, desc: text, detail: text }), {}) }),
  { url: '', data: {} },
);

/** A page to open, from parameters of any origin, and what is shared of it. */
export function sharedPage(params: unknown) {
  const { url, data } = page(params);
  return { url, data, shared: { url: data.detail || url, title: data.name } };
}

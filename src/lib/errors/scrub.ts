const CANDIDATE = /(?:a=)?candidate:[^\r\n"']*/gi
const IPV4 = /\b\d{1,3}(?:\.\d{1,3}){3}\b/g
const IPV6 = /(^|[^a-z0-9])(?=:*[0-9a-f])(?:[0-9a-f]{0,4}:){2,7}[0-9a-f]{0,4}(?![a-z0-9])/gi
const LOCAL_HOST = /\b[0-9a-f-]{8,}\.local\b/gi

/** An error's text without what tells where somebody's phone is. */
export const scrubError = (text: string) =>
  text
    .replace(CANDIDATE, '[candidate]')
    .replace(IPV4, '[ip]')
    .replace(IPV6, '$1[ip]')
    .replace(LOCAL_HOST, '[host]')

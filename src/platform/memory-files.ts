/** The large files of a browser that stands in for a phone: they last as long as its page. */
export const memoryFiles = new Map<string, Uint8Array<ArrayBuffer>>()

/** Where the visit came from: a web page knows, the phone does not. */
export const src = ''
export const url = ''

/** Paths and addresses of the phone's own files are both handed about; its libraries take addresses. */
export const addressOf = (path: string) => (path.startsWith('/') ? `file://${path}` : path)

/*
 * Carries requests over the platform's fetch in two cooperating classes. NativeRequest keeps the
 * response object from begin, and start hands it the answer with its status and headers. The body
 * methods of NativeResponse read from that answer, so they need start to have finished.
 */
import type {Any} from '../engine/realm'
import type {GivenExpo} from './expo'

/** Requests as Expo's own `fetch` makes them. */
export function requests(): GivenExpo['classes'] {
  return {
    NativeResponse: {
      begin: self =>
        Object.assign(self, {
          status: -1,
          statusText: '',
          url: '',
          redirected: false,
          _rawHeaders: [],
        }),
      bodyUsed: self => !!self.isRead,
      // Marked as read before the wait, so bodyUsed is true at once. The whole body comes back in
      // one piece.
      async startStreaming(self) {
        self.isRead = true
        return new Uint8Array(await self.answer.arrayBuffer())
      },
      cancelStreaming: () => undefined,
      arrayBuffer: self => self.answer.arrayBuffer(),
      text: self => self.answer.text(),
    },
    NativeRequest: {
      begin(self, _object, response) {
        // Must run before start and cancel, which use both fields.
        self.response = response
        self.abort = new AbortController()
      },
      async start(self, _object, url, init, body) {
        const {method, headers, redirect} = init
        const answer = await fetch(String(url), {
          method,
          headers: [...headers].map(
            ([name, value]: Any) => [String(name), String(value)] as [string, string],
          ),
          redirect,
          body: body ? new Uint8Array(body) : undefined,
          signal: self.abort.signal,
        })
        const {status, statusText, redirected} = answer
        self.tell(self.response, {
          ...{answer, status, statusText, redirected, url: answer.url},
          _rawHeaders: [...answer.headers],
        })
      },
      // The signal still covers the body after start has finished, so a late cancel also breaks
      // off a read in progress.
      cancel: self => self.abort.abort(),
    },
  }
}

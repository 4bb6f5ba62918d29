/*
 * Checks which pairs of content type and path make the download check throw.
 */
import {expect, test} from 'vitest'
import {refuseStrangePage} from './download-error'

test.each([
  ['text/html; charset=utf-8', 'voices/note.m4a', true],
  ['Text/HTML', 'chat-documents/msg-1/menu', true],
  ['text/html', 'chat-documents/msg-1/page.html', false],
  ['audio/mp4', 'voices/note.m4a', false],
  [null, 'voices/note.m4a', false],
])('%s for %s is refused: %s', (type, path, isRefused) => {
  // Put off in a function, so that `expect` makes the call and catches its throw.
  const take = () => refuseStrangePage(type, path)
  if (isRefused) expect(take).toThrow()
  else expect(take).not.toThrow()
})

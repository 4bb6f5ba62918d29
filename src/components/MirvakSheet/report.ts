import {logger} from '@/logger'

const DID = /did:[a-z]+:[\w.:%-]+/gi

/** Takes out what a message may quote of a person: ids, addresses, handles, long numbers, texts. */
const scrubMessage = (message: string) =>
  message
    .replace(DID, 'did:…')
    .replace(/"[^"]*"|“[^”]*”/g, '"…"')
    .replace(/\b(https?|at):\/\/[^\s'")]+/gi, '$1://…')
    .replace(/[\w.+-]+@[\w-]+(\.[\w-]+)+/g, '…@…')
    .replace(/@[\w-]+(\.[\w-]+)*/g, '@…')
    .replace(/\+?\d[\d\s-]{5,}\d/g, '#')

/** "Page < Stack < SheetCatch": the nearest components, without their places in the files. */
const shortStack = (stack: string) =>
  [...stack.matchAll(/^\s*(?:at|in) ([\w.$]+)/gm)]
    .slice(0, 8)
    .map(([, name]) => name)
    .join(' < ')

/** Logs what kept a page from opening, without personal data. */
export function reportSheetFailure(thrown: unknown, componentStack = '') {
  const caught = thrown instanceof Error ? thrown : new Error(String(thrown))
  const error = new Error(scrubMessage(caught.message))
  error.name = caught.name
  const {stack} = caught
  const scrubbed =
    stack && caught.message ? stack.replaceAll(caught.message, () => error.message) : stack
  error.stack = scrubbed?.replace(DID, 'did:…')
  logger.error(error, {
    where: 'mirvak sheet: a page did not open',
    components: shortStack(componentStack),
  })
}

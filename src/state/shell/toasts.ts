import {isValidElement, type ReactElement, type ReactNode} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {createStore, type Store} from '@/base/store'
import {isCancelledError} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {randomUUID} from '@/platform/random'

// Short messages over whatever screen is open, for all that has no view: `import * as Toast from
// '@/state/shell/toasts'`. @/components/Toast draws them, and hands this on to the views.

export type ToastType = 'default' | 'success' | 'error' | 'warning' | 'info'
export type ToastPosition = 'top-center' | 'bottom-center' | 'center'

interface HostOptions {
  id: string
  /** In milliseconds. Without one the toast stays until it is dismissed. */
  duration?: number
  position?: ToastPosition
  /** The toast has nothing to press: a press reaches what lies under it. */
  isPlain?: boolean
  /** Of a toast that is drawn as one. Without it the view stands as it is. */
  type?: ToastType
  /** What to do about a text. */
  action?: {label: string; press: () => void}
}

export interface ShownToast extends HostOptions {
  /** Never used twice: an id may be shown anew while its last toast still leaves. */
  key: number
  view: ReactNode
  /** When it came up. */
  at: number
  /** A toast hears by itself that it has to go: the others are not drawn for it. */
  leaving: Store<boolean>
}

export const DURATION = 3000
/** More than these at once cover the screen: the oldest leaves. */
const MOST = 3

export const toasts = createStore<ShownToast[]>([])
let lastKey = 0

// Its button would do something in the next one's name.
registerAccountReset('toasts', () => toasts.set([]))

/** The host's own interface, for callers that keep a toast's id themselves. */
export const api = {
  custom(view: ReactNode, options: HostOptions) {
    const toast = {...options, view, key: ++lastKey, at: Date.now(), leaving: createStore(false)}
    toasts.set(all => [...all.filter(({id}) => id !== options.id), toast])
    const staying = toasts.get().filter(({leaving}) => !leaving.get())
    for (const {id} of staying.slice(0, -MOST)) api.dismiss(id)
  },
  dismiss(id: string) {
    for (const toast of toasts.get()) if (toast.id === id) toast.leaving.set(true)
  },
}

export const removeToast = (toast: ShownToast) =>
  toasts.set(all => all.filter(({key}) => key !== toast.key))

export const isShown = (words: string) =>
  toasts.get().some(({view, leaving}) => view === words && !leaving.get())

/** So long after its outcome is told, a press still changes the page. */
const FOLLOWS_MS = 1500

/** The toast that has just told somebody what came of a press of theirs. */
export const justDone = () =>
  toasts.get().findLast(({type, at}) => type === 'success' && Date.now() - at < FOLLOWS_MS)

export type ToastOptions = Partial<HostOptions>

/** Shows a text, or a view made of the blocks of @/components/Toast. */
export function show(content: string | ReactElement, options: ToastOptions = {}) {
  const isPlain = typeof content === 'string'
  if (!isPlain && !isValidElement(content)) {
    throw new Error(`A toast can be a text or a view element, not ${typeof content}`)
  }
  const {type = 'default', position, ...others} = options
  api.custom(content, {
    ...others,
    id: randomUUID(),
    type,
    duration: options.duration ?? DURATION,
    isPlain: isPlain && !options.action,
    ...(position && {position}),
  })
}

/** Tells why something failed, unless it was given up on purpose. `text` stands for the error's words. */
export function showError(error: unknown, text = cleanError(error)) {
  if (!isCancelledError(error)) show(text, {type: 'error'})
}

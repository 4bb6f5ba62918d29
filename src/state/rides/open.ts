import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {isSpineInboxOpen, openSpineInbox} from '@/state/messages/inbox-island/inbox'
import {clearForHubPages} from '@/state/messages/inbox-island/stage'
import {hubEntries, pushHubPage} from '@/state/shell/hub/entries'

let destination: string | null = null

/** Where to, said before there is a page to say it to. */
export function setRideDestination(text: string) {
  destination = text
}

export function takeRideDestination(): string | null {
  const taken = destination
  destination = null
  return taken
}

/** A request that the page is to go on with. A page that is shown already takes it up at once. */
const handed = createStore<string | null>(null)
export const onRideRequest = handed.subscribe

export function takeRideRequest(): string | null {
  const taken = handed.get()
  handed.set(null)
  return taken
}

export function openRidePage(
  destinationText?: string | null,
  session?: string | null,
  {requestId}: {requestId?: string} = {},
) {
  const to = destinationText?.trim()
  clearForHubPages()
  if (requestId) handed.set(requestId)
  const isOpen = isSpineInboxOpen()
  if (isOpen && hubEntries().at(-1)?.route.name === 'ride') return
  if (isOpen) {
    pushHubPage({name: 'ride', ...(to && {to}), ...(session && {session})})
    return
  }
  if (to) setRideDestination(to)
  openSpineInbox({page: 'ride', pageSession: session ?? null})
}

registerAccountReset('ride hand-overs', () => {
  destination = null
  handed.set(null)
})

import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {openSpineInbox} from '@/state/messages/inbox-island/inbox'

type Translate = (message: MessageDescriptor) => string

/** No words of a driver's ask: those would lead to the driver's page, and not to the assistant. */
export const driveWithMirvakAsk = (translate: Translate) =>
  translate(msg`I’d like to drive with Mirvak`)

export const DRIVE_WITH_MIRVAK_CONTEXT =
  'The user tapped "Drive with Mirvak" because drivers are few where they are. Recruit them as a Mirvak driver with the become_driver tool: call it with what they have told you so far, ask exactly the one question it returns (ask_next), short and in their language, one at a time, and call it again with each answer. When it returns the confirmation card, tell them to check their answers and tap Confirm. Explain briefly, if they ask, that drivers set their own price on each ride and are paid in cash by the rider. Never say they are approved or on the road until the tool says so: Mirvak decides.'

/**
 * Has the assistant take somebody on as a driver. An open island takes the ask from its own field only. For
 * a page outside the rides; the app's own road is the ride's page, with `driveWithMirvakAsk`.
 */
export const openDriveWithMirvak = (translate: Translate) =>
  openSpineInbox({
    search: true,
    ask: {text: driveWithMirvakAsk(translate), hiddenContext: DRIVE_WITH_MIRVAK_CONTEXT},
  })

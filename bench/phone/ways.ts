import {isInReach} from '../../standin/owner/aim'
import {press as touch} from '../../standin/owner/touch'
import type {Phone} from '../../standin/phone'

export interface Step {
  name: string
  /** What has to be done first, and is not measured. */
  before?: (phone: Phone) => Promise<unknown>
  /** What the finger does, until what comes of it is there. */
  act: (phone: Phone) => Promise<unknown>
  /** The step of an empty app beside which it stands. */
  floor: string
}

type Name = string | RegExp

/** What is in sight already: nothing has to be scrolled for it. */
const press =
  (name: Name, to?: Name) =>
  async ({hand, fabric}: Phone) => {
    const inSight = () => hand.named(name, view => isInReach(fabric, view))
    await touch(fabric, await hand.until(inSight, name))
    if (to) await hand.see(to)
  }
const write =
  (field: string) =>
  ({hand}: Phone) =>
    hand.write(field, 'a')
const back = ({back}: Phone) => back()

const page = (name: string, at: Name, to: Name, before?: Step['before']): Step => ({
  name,
  before,
  act: press(at, to),
  floor: 'a page',
})
const leave = (name: string): Step => ({name, act: back, floor: 'back'})
const change = (name: string, at: Name, to?: Name, before?: Step['before']): Step => ({
  name,
  before,
  act: press(at, to),
  floor: 'a button',
})

const openHome = ['Open Home', 'postText'] as const
const openMarket = ['Open the market', /^thing-/] as const
const openThread = ['postText', 'threadReplyTo'] as const
const openFace = [/’s picture/, 'profileHeader'] as const

/** The demo account follows most of those whom it meets. */
async function unfollow({hand}: Phone) {
  if (hand.named('unfollowBtn')) await hand.press('unfollowBtn')
}

async function openSeats({hand}: Phone) {
  for (const key of ['orders', 'shop', 'today']) await hand.press(`v1Seat-${key}`)
}

/** While the comments leave, Back is about them still. */
async function leaveComments({back, hand}: Phone) {
  await back()
  await hand.gone('commentInput')
  await back()
}

/** What people do most, from the first tab on. */
export const WAY: readonly Step[] = [
  page('Home', ...openHome),
  page('a profile', ...openFace),
  change('follow', 'followBtn', 'unfollowBtn', unfollow),
  change('follow taken back', 'unfollowBtn', 'followBtn'),
  leave('back from the profile'),
  page('a profile again', ...openFace),
  page('a thread', ...openThread, back),
  leave('back from the thread'),
  page('comments', 'replyBtn', 'commentInput'),
  page('Home again', ...openHome, leaveComments),
  page('the market', ...openMarket, back),
  leave('back from the market'),
  page('the market again', ...openMarket),
  // One with years of messages, as people have them.
  page('a chat', 'chat-salma.mirvak.test', 'chatInput', phone => phone.follow('messages')),
  {name: 'a letter in a field', act: write('chatInput'), floor: 'a letter'},
  change('a message', 'chatSend'),
  leave('back from the chat'),
  {
    name: 'another seat',
    before: async phone => {
      await phone.back(2)
      await openSeats(phone)
    },
    act: press('v1Seat-shop'),
    floor: 'a tab',
  },
  {name: 'back to the first', act: press('v1Seat-today'), floor: 'a tab'},
]

/** The same in an app that has next to nothing in it. */
export const FLOOR: readonly Omit<Step, 'floor'>[] = [
  {name: 'a button', act: press('button')},
  {name: 'a letter', act: write('field')},
  {name: 'a page', act: press('open', 'other')},
  {name: 'back', act: back},
  {name: 'a tab', act: press('nextTab')},
]

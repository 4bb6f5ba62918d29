import {msg} from '@lingui/core/macro'

/** The views that fill the studio's workspace, by the key that opens each. */
export const FOCUSED_TITLES = {
  'low-stock': msg`Running low`,
  disputes: msg`Open disputes`,
  returns: msg`Returns to answer`,
  pipeline: msg`All orders`,
  discounts: msg`Your discounts`,
  customers: msg`Who buys from you`,
  'cart-abandonment': msg`Abandoned baskets`,
  payout: msg`Payouts`,
  'store-health': msg`Health of your shop`,
  'live-shopping': msg`Live shopping`,
  attribution: msg`Sales from your posts`,
  affiliates: msg`Partners`,
  domain: msg`Web address`,
  setup: msg`Setting up your shop`,

  'scheduled-streams': msg`Planned lives`,
  'cohost-invites': msg`Invitations to a live`,
  'stream-recap': msg`Your last live`,
  'replay-perf': msg`Replays`,
  'battle-live': msg`The battle right now`,
  'battle-upcoming': msg`Your next battle`,
  'battle-result': msg`Your last battle`,
  'gift-income': msg`Gifts`,
  subscriptions: msg`Subscribers`,
  wallet: msg`What you have earned`,

  'scheduled-content': msg`Planned posts`,
  'content-perf': msg`How your posts are doing`,
  'algorithm-attribution': msg`How people find you`,
  'social-recap': msg`Your week`,
  'story-recap': msg`Your stories today`,
  'profile-views': msg`Profile views`,
  'sound-virality': msg`Your sounds`,
  stitches: msg`Stitches of your videos`,
  broadcast: msg`Channels`,
  milestones: msg`Milestones`,
}

export type FocusedKey = keyof typeof FOCUSED_TITLES

export const isFocusedKey = (key: string): key is FocusedKey => Object.hasOwn(FOCUSED_TITLES, key)

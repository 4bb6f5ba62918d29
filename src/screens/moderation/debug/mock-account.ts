/*
 * Builds the mock account of the debug screen from the developer's choices. The scenario decides
 * whether it gets a label, a mute, a block or nothing, and following is set independently of it.
 */
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {mockLabel, mockProfile} from '@/atproto/moderation/mock'

/**
 * Also serves as the source of a self-label, which is a label whose src is the labelled account.
 */
export const DID = 'did:web:alice.test'
const AVATAR =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAIAAAACCAMAAABFaP0WAAAADFBMVEVe59h6XP//s2sChf4XqOyeAAAADklEQVQImWNgZmBgZAIAABkAB89CLZsAAAAASUVORK5CYII='
const BANNER =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAIAAAACCAMAAABFaP0WAAAADFBMVEUUIT38oxHl5eUChf4tKOv+AAAADklEQVQImWNgYGZgZAIAABYAB7oaY2sAAAAASUVORK5CYII='
const BLOCK = `at://${DID}/app.zudi.graph.block/fake`

export type Scenario = 'none' | 'label' | 'block' | 'mute'
export type LabelTarget = 'account' | 'profile' | 'post' | 'embed'

export interface Choices {
  scenario: Scenario
  label: string
  target: LabelTarget
  isSelfLabel: boolean
  isFollowing: boolean
  /** Who looks on, when somebody is signed in. */
  viewerDid?: string
}

/** Where a label lies, for the targets that are part of the account. */
const TARGETS: Partial<Record<LabelTarget, string>> = {
  account: `at://${DID}/`,
  profile: `at://${DID}/app.zudi.actor.profile/self`,
}

export interface MockAccount extends ProfileViewBasic {
  description: string
  banner: string
}

export function mockAccount(choices: Choices): MockAccount {
  const {scenario, label, target, isSelfLabel, isFollowing, viewerDid = ''} = choices
  // Undefined for "post" and "embed" as well as outside the "label" scenario, and then the account
  // gets no label. With "profile" it is the address of the profile record, so the label lies on
  // that and not on the whole account.
  const uri = scenario === 'label' ? TARGETS[target] : undefined
  // Spread into mockLabel's argument: without a self-label the src key is absent, and mockLabel's
  // own source stands.
  const src = isSelfLabel ? {src: DID} : {}
  return {
    ...mockProfile({
      avatar: AVATAR,
      did: DID,
      handle: 'alice.test',
      displayName: 'Alice Robin',
      labels: uri ? [mockLabel({val: label, uri, ...src})] : [],
      viewer: {
        following: isFollowing ? `at://${viewerDid}/app.zudi.graph.follow/1234` : undefined,
        muted: scenario === 'mute',
        blocking: scenario === 'block' ? BLOCK : undefined,
      },
    }),
    banner: BANNER,
    description: 'User with this as their bio',
  }
}

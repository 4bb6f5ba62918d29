/*
 * Hands the preview's pushes to the taker, except those that were tapped.
 */
import type {BackgroundPush} from './background-push'
import {preview} from './preview'

export function takeBackgroundPushes(take: (push: BackgroundPush) => Promise<void>) {
  preview.pushes.subscribe(push => push && !push.isTapped && void take({data: push.data}))
}

/*
 * Keeps the current talk notice in the shared `preview` object instead of showing it.
 */
import {preview} from './preview'
import type {TalkNotice} from './talk-notice'

export async function showTalkNotice(notice: TalkNotice): Promise<void> {
  preview.talkNotice = notice
}

export function hideTalkNotice() {
  preview.talkNotice = undefined
}

/*
 * Turns the status word of an identity check into what the seller sees and can do next. Words that
 * mean the same share one object, and whether a check is under way is decided by comparing with
 * that very object.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {CircleCheck_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CircleCheck'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import type {KitIcon} from '@/components/studio-kit/Icon'
import type {Tone} from '@/components/studio-kit/tones'

interface Standing {
  tone?: Tone
  label: MessageDescriptor
  icon: KitIcon
  /** What the seller can do about it. */
  next?: 'start' | 'continue'
}

/**
 * Also the fallback for unknown words. Giving a status its own copy of these fields would make
 * isUnderWay false for it, and the timed reading would stop.
 */
const underWay: Standing = {tone: 'warning', label: msg`Being checked`, icon: Clock}
const verified: Standing = {tone: 'positive', label: msg`Confirmed`, icon: Check}
const cancelled: Standing = {
  tone: 'negative',
  label: msg({message: 'Cancelled', context: 'The check of an identity'}),
  icon: Cross,
  next: 'start',
}

/**
 * The lookup is exact, capitals included, and the two spellings of cancelled each need an entry.
 */
const STANDINGS = new Map<string, Standing>([
  ['not_started', {label: msg`Not started`, icon: Lock, next: 'start'}],
  ['pending', underWay],
  ['processing', underWay],
  ['verified', verified],
  ['already_verified', verified],
  [
    'requires_input',
    {tone: 'negative', label: msg`Something is missing`, icon: Warning, next: 'continue'},
  ],
  ['cancelled', cancelled],
  ['canceled', cancelled],
])

/** A status that is new to the app is one of a check that goes on. */
export const standingOf = (status: string) => STANDINGS.get(status) ?? underWay

/**
 * True for "pending", "processing" and any word not in the table; false for "not_started".
 */
export const isUnderWay = (status: string) => standingOf(status) === underWay

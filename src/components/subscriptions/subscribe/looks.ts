import {Heart2_Filled_Stroke2_Corner0_Rounded as Heart} from '@/components/icons/Heart2'
import {Star_Filled_Corner0_Rounded as Star} from '@/components/icons/Star'
import {Trophy_Stroke2_Corner0_Rounded as Trophy} from '@/components/icons/Trophy'
import type {IconComponent} from '@/components/icons/template'

interface TierLook {
  /** From the tier's own colour to one that white marks stand out on. */
  gradient: readonly [string, string]
  /** What is written on the first of them. */
  ink: string
}

const OTHER: TierLook = {gradient: ['#6B7280', '#4B5563'], ink: '#fff'}
const LOOKS = new Map<string, TierLook>([
  ['#E0245E', {gradient: ['#E0245E', '#8F1239'], ink: '#fff'}],
  ['#F5A623', {gradient: ['#F5A623', '#9A5200'], ink: '#0B0D11'}],
  ['#7B61FF', {gradient: ['#7B61FF', '#4326B8'], ink: '#fff'}],
])

export const tierLook = (badgeColor = '') => LOOKS.get(badgeColor.toUpperCase()) ?? OTHER

/** By a tier's place among the creator's, counted from 1. */
const BY_PLACE = [undefined, Heart, Star, Trophy]
export const tierIcon = (index: number): IconComponent => BY_PLACE[index + 1] ?? Trophy

const BY_NAME = new Map([
  ['VIP', Trophy],
  ['Super Fan', Star],
])
export const badgeIcon = (tierName: string): IconComponent => BY_NAME.get(tierName) ?? Heart

const NO_COLOR = '#FF6B6B'

/** A badge's ink, with its ground and its edge. */
export const badgeColors = (badgeColor?: string) => {
  const ink = badgeColor || NO_COLOR
  return {ink, ground: `${ink}20`, edge: `${ink}60`}
}

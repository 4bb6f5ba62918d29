import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {SellerRole} from '@/state/assistant/talk/seller-role'

export interface SellerChip {
  key: 'setup' | 'photo' | 'week' | 'post'
  text: string
  smart: boolean
  act: {kind: 'setup' | 'photo'} | {kind: 'ask'; words: string}
}

export function sellerSubline(i18n: I18n, role: SellerRole): string {
  if (role === 'new')
    return i18n._(msg`Ask for a table, a ride or a gift, or anything you want to know.`)
  return role === 'seller' ? i18n._(msg`Ask for anything, or hand me a job in your shop.`) : ''
}

export function sellerChips(i18n: I18n, role: SellerRole): SellerChip[] {
  if (role === 'new') {
    return [
      {key: 'setup', text: i18n._(msg`Open my shop`), smart: true, act: {kind: 'setup'}},
      {
        key: 'photo',
        text: i18n._(msg`A listing from photos`),
        smart: false,
        act: {kind: 'photo'},
      },
    ]
  }
  if (role !== 'seller') return []
  const ask = (words: string) => ({kind: 'ask', words}) as const
  return [
    {key: 'photo', text: i18n._(msg`A listing from photos`), smart: true, act: {kind: 'photo'}},
    {
      key: 'week',
      text: i18n._(msg`My week`),
      smart: true,
      act: ask(i18n._(msg`How was my week? What sold, and what is waiting for me?`)),
    },
    {
      key: 'post',
      text: i18n._(msg`Write a post`),
      smart: false,
      act: ask(i18n._(msg`Write a post about what is new in my shop`)),
    },
  ]
}

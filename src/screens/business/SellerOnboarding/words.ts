/*
 * Lists the choices of the first onboarding question. It is a hook because the texts are
 * translated through useLingui, and WhatStep draws the options in the order of this list.
 */
import {useLingui} from '@lingui/react/macro'
import type {Vertical} from '@/lib/business/api/projects'

interface Trade {
  /**
   * This is what WhatStep stores and saves as the answer. The title and subtext are only shown.
   */
  value: Vertical
  title: string
  subtext: string
}

/** What people open a shop for. */
export function useTrades(): Trade[] {
  const {t} = useLingui()
  return [
    {value: 'ecommerce', title: t`I sell things`, subtext: t`Clothes, pottery, books, anything`},
    {value: 'creator', title: t`I make things`, subtext: t`Art, music, patterns, recipes`},
    {value: 'restaurant', title: t`I cook`, subtext: t`A restaurant, a café, a kitchen`},
    {value: 'stay', title: t`I host guests`, subtext: t`A riad, a house, a room, a camp`},
    {value: 'salon', title: t`I do hair and nails`, subtext: t`A salon, a barber, at home`},
    {value: 'spa', title: t`I help people relax`, subtext: t`A hammam, massages, yoga`},
    {value: 'freelancer', title: t`I work for others`, subtext: t`Lessons, repairs, design`},
    {value: 'other', title: t`Something else`, subtext: t`You say what it can do`},
  ]
}

/*
 * Builds the short list of questions offered on the studio's home, each with an icon, a title, a
 * description and the query to send. Questions about the shop fill it first, and ideas for the day
 * take what room is left.
 */
import type {I18n} from '@lingui/core'
import {BowlIcon} from '@/components/icons/BowlIcon'
import {Growth_Stroke2_Corner0_Rounded as Growth} from '@/components/icons/Growth'
import {Moon_Stroke2_Corner0_Rounded as Moon} from '@/components/icons/Moon'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import type {KitIcon} from '@/components/studio-kit/Icon'
import {type AssistantAct, vornIdeas} from '@/lib/assistant/ideas/ideas'
import {SHOP_QUESTIONS} from '@/lib/assistant/ideas/search-ideas'

export interface StudioIdea {
  icon: KitIcon
  title: string
  desc: string
  /** What is asked. */
  query: string
}

/**
 * Also decides which ideas of the day may appear: a kind without an icon here is dropped below.
 */
const ICONS: {[Kind in AssistantAct['kind']]?: KitIcon} = {eat: BowlIcon, stay: Moon, do: Ticket}
const MOST = 4

/** What could be asked in the studio: of the shop first, then of the day. */
export function studioIdeas(i18n: I18n, now: Date, ofShop: string): StudioIdea[] {
  const shop = SHOP_QUESTIONS.map(question => {
    const query = i18n._(question)
    return {icon: Growth, title: query, desc: ofShop, query}
  })
  const day = vornIdeas({i18n, now, turn: 0, hasShop: true}).flatMap(({text, act}) => {
    const icon = ICONS[act.kind]
    return icon && 'words' in act && act.words !== text
      ? [{icon, title: text, desc: act.words, query: act.words}]
      : []
  })
  // The cut comes after joining, so three shop questions leave room for one idea of the day, and
  // four leave none.
  return [...shop, ...day].slice(0, MOST)
}

/*
 * Gives the translated words for the choices in the wizard, with an icon where a choice has one.
 * These are hooks because t comes from useLingui, so the words follow the language and cannot be
 * constants of the module. Each result is a record over a whole union, so the type checker asks
 * for words as soon as a member is added to it.
 */
import {useLingui} from '@lingui/react/macro'
import {ArticleIcon} from '@/components/icons/ArticleIcon'
import {BowlIcon} from '@/components/icons/BowlIcon'
import {CalendarAddIcon} from '@/components/icons/CalendarAddIcon'
import {HomeRIcon} from '@/components/icons/HomeRIcon'
import {ServicesIcon} from '@/components/icons/ServicesIcon'
import {StorefrontIcon} from '@/components/icons/StorefrontIcon'
import {WrenchIcon} from '@/components/icons/WrenchIcon'
import type {SheetIcon} from '@/components/MirvakSheet'
import type {Doing, PlaceKind} from '@/lib/business/draft/draft'
import type {RoomWords} from '@/lib/business/draft/playbook'
import type {ProjectKind} from '@/lib/business/kind'

/**
 * What one choice shows. The texts are already translated, so an object of this type should be
 * made during render and not kept across a change of language.
 */
export interface Words {
  title: string
  note: string
  icon: SheetIcon
}

/**
 * Food carries a context, which gives it a message id of its own: it can be translated here
 * otherwise than the same word elsewhere.
 */
export function useKindWords(): Record<ProjectKind, Words> {
  const {t} = useLingui()
  return {
    stay: {
      title: t`A place to stay`,
      note: t`A riad, a house, a room, a camp`,
      icon: HomeRIcon,
    },
    services: {
      title: t`Services`,
      note: t`A salon, lessons, repairs`,
      icon: ServicesIcon,
    },
    shop: {title: t`A shop`, note: t`Things that you make or sell`, icon: StorefrontIcon},
    food: {
      title: t({message: 'Food', context: 'A kind of business'}),
      note: t`A restaurant, a café, a kitchen`,
      icon: BowlIcon,
    },
    page: {
      title: t`A page`,
      note: t`About you, with nothing to sell`,
      icon: ArticleIcon,
    },
    custom: {title: t`Something else`, note: t`You say what it can do`, icon: WrenchIcon},
  }
}

export function useDoingWords(): Record<Doing, Words> {
  const {t} = useLingui()
  return {
    bookings: {
      title: t`Take bookings`,
      note: t`People reserve a time with you`,
      icon: CalendarAddIcon,
    },
    catalog: {title: t`Sell things`, note: t`A catalogue with prices`, icon: StorefrontIcon},
    menu: {title: t`Serve food`, note: t`A menu that people order from`, icon: BowlIcon},
    posts: {
      title: t`Show my posts`,
      note: t`What you post appears on its page, too`,
      icon: ArticleIcon,
    },
  }
}

/**
 * The words for other are borrowed from the custom kind, so both read "Something else" and change
 * together. That calls a hook inside the object literal, so this line must run on every render and
 * must not move behind a condition.
 */
export function usePlaceKindWords(): Record<PlaceKind, string> {
  const {t} = useLingui()
  return {
    riad: t`Riad`,
    guesthouse: t`Guesthouse`,
    hotel: t`Hotel`,
    apartment: t`Apartment`,
    house: t`House`,
    room: t`A room in my home`,
    camp: t`Camp`,
    other: useKindWords().custom.title,
  }
}

/** What rooms are called that follow from the kind of place. */
export function usePlaceRoomWords(): RoomWords {
  const {t} = useLingui()
  return {
    apartment: t`Whole apartment`,
    house: t`Whole house`,
    privateRoom: t`Private room`,
    tent: t`Tent`,
    familyTent: t`Family tent`,
  }
}

/*
 * Chooses the icon for a section of a business by the section's key. The listings section alone
 * depends on the kind of business as well.
 */
import type {ComponentType} from 'react'
import {ArticleIcon} from '@/components/icons/ArticleIcon'
import {BowlIcon} from '@/components/icons/BowlIcon'
import {CalendarAddIcon} from '@/components/icons/CalendarAddIcon'
import {CubeBoxIcon} from '@/components/icons/CubeBoxIcon'
import {GlobeIcon} from '@/components/icons/GlobeIcon'
import {KeyIcon} from '@/components/icons/KeyIcon'
import type {SectionIconProps} from '@/components/icons/media'
import {NotebookCheckIcon} from '@/components/icons/NotebookCheckIcon'
import {ServicesIcon} from '@/components/icons/ServicesIcon'
import {StatisticsIcon} from '@/components/icons/StatisticsIcon'
import {StorefrontIcon} from '@/components/icons/StorefrontIcon'
import type {ProjectKind} from '@/lib/business/kind'

type IconComponent = ComponentType<SectionIconProps>

/**
 * A key missing here gives undefined, and the tab then has no icon.
 */
const ICONS: {[section: string]: IconComponent} = {
  today: NotebookCheckIcon,
  services: ServicesIcon,
  bookings: CalendarAddIcon,
  orders: CubeBoxIcon,
  money: StatisticsIcon,
  pages: GlobeIcon,
}
/**
 * Not every kind has to be listed, as the others fall back to the storefront. A stay gets the key,
 * for example.
 */
const LISTINGS: {[kind in ProjectKind]?: IconComponent} = {
  stay: KeyIcon,
  services: ServicesIcon,
  food: BowlIcon,
  page: ArticleIcon,
}

/** What stands for a part of a business. */
export const sectionIcon = (section: string, kind: ProjectKind): IconComponent | undefined =>
  section === 'listings' ? (LISTINGS[kind] ?? StorefrontIcon) : ICONS[section]

/*
 * Picks the icon for a project by working out its kind from its vertical and whether it has a
 * store, then looking that kind up in a table.
 */
import {BowlIcon} from '@/components/icons/BowlIcon'
import {HomeRIcon} from '@/components/icons/HomeRIcon'
import {PageText_Stroke2_Corner0_Rounded as Page} from '@/components/icons/PageText'
import {ServicesIcon} from '@/components/icons/ServicesIcon'
import {StorefrontIcon} from '@/components/icons/StorefrontIcon'
import {WrenchIcon} from '@/components/icons/WrenchIcon'
import type {SheetIcon} from '@/components/MirvakSheet'
import type {Vertical} from '@/lib/business/api/projects'
import {kindOfProject, type ProjectKind} from '@/lib/business/kind'

/**
 * Typed by every ProjectKind, so a new kind without an icon fails the type check instead of giving
 * undefined.
 */
const ICONS: Record<ProjectKind, SheetIcon> = {
  stay: HomeRIcon,
  services: ServicesIcon,
  shop: StorefrontIcon,
  food: BowlIcon,
  custom: WrenchIcon,
  page: Page,
}

/** What stands for a project of its kind. */
export const kindIcon = (project: {vertical: Vertical | null; hasStore: boolean}) =>
  ICONS[kindOfProject(project, project.hasStore)]

/*
 * Finds the icon for a section's type by its exact spelling and draws it with whatever size and
 * colour the caller passes. The table is built once, when the module loads, and is read-only by
 * its type.
 */
import {AllSectorsIcon} from '@/components/icons/AllSectorsIcon'
import {AnnouncementIcon} from '@/components/icons/AnnouncementIcon'
import {BrandStoryIcon} from '@/components/icons/BrandStoryIcon'
import type {BuilderIcon, BuilderIconProps} from '@/components/icons/builder'
import {CollectionListIcon} from '@/components/icons/CollectionListIcon'
import {CreatorSpotlightIcon} from '@/components/icons/CreatorSpotlightIcon'
import {CustomHtmlIcon} from '@/components/icons/CustomHtmlIcon'
import {EditorialHeroIcon} from '@/components/icons/EditorialHeroIcon'
import {LiveNowIcon} from '@/components/icons/LiveNowIcon'
import {LogoBarIcon} from '@/components/icons/LogoBarIcon'
import {ProductTabsIcon} from '@/components/icons/ProductTabsIcon'
import {RichTextIcon} from '@/components/icons/RichTextIcon'
import {SocialFeedIcon} from '@/components/icons/SocialFeedIcon'
import {SocialProofIcon} from '@/components/icons/SocialProofIcon'
import {StoriesCarouselIcon} from '@/components/icons/StoriesCarouselIcon'

/**
 * The keys are the type strings that sections carry, so a key changed here alone loses its icon
 * without any error. A Map knows only its own entries, whereas a plain object would also answer to
 * a type such as constructor with something that is no icon.
 */
const ICONS: ReadonlyMap<string, BuilderIcon> = new Map([
  ['announcement', AnnouncementIcon],
  ['editorial_hero', EditorialHeroIcon],
  ['collection_list', CollectionListIcon],
  ['product_tabs', ProductTabsIcon],
  ['brand_story', BrandStoryIcon],
  ['rich_text', RichTextIcon],
  ['logo_bar', LogoBarIcon],
  ['creator_spotlight', CreatorSpotlightIcon],
  ['social_feed', SocialFeedIcon],
  ['stories_carousel', StoriesCarouselIcon],
  ['live_now', LiveNowIcon],
  ['social_proof', SocialProofIcon],
  ['custom_html', CustomHtmlIcon],
])

/** The icon of a kind of section; all kinds at once for one that nobody knows. */
export function SectionIcon({type, ...props}: BuilderIconProps & {type: string}) {
  // The type is any string, so a kind without an entry is no error: it gets the general icon and
  // its row can still be used.
  const Icon = ICONS.get(type) ?? AllSectorsIcon
  return <Icon {...props} />
}

import type {KitIcon} from '@/components/studio-kit/Icon'
import {findByWords} from '@/lib/strings/find'

/** One way into the settings. */
export interface SettingsMapEntry {
  icon: KitIcon
  title: string
  subtitle: string
  /** Further words under which it is found. */
  keywords: string
  hint: string
  open: () => void
  testID: string
  shown?: boolean
  /** It leads to no page. */
  isDeed?: boolean
}

export interface SettingsMapSection {
  title: string
  entries: SettingsMapEntry[]
}

/** The entries that hold every word of the query. Without a word there is nothing to find. */
export function searchSettings(
  sections: readonly {entries: readonly SettingsMapEntry[]}[],
  query: string,
): SettingsMapEntry[] {
  if (!query.trim()) return []
  const entries = sections.flatMap(section => section.entries)
  return findByWords(entries, query, ({title, subtitle, keywords}) =>
    [title, subtitle, keywords].join(' '),
  )
}

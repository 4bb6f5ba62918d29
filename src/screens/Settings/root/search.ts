import type {KitIcon} from '@/components/studio/studio-kit/Icon'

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
}

export interface SettingsMapSection {
  title: string
  entries: SettingsMapEntry[]
}

const plain = (text: string) => text.toLocaleLowerCase()

/** The entries that hold every word of the query. Without a word there is nothing to find. */
export function searchSettings(
  sections: readonly {entries: readonly SettingsMapEntry[]}[],
  query: string,
): SettingsMapEntry[] {
  const words = plain(query).split(/\s+/).filter(Boolean)
  if (!words.length) return []
  return sections
    .flatMap(({entries}) => entries)
    .filter(({title, subtitle, keywords}) => {
      const text = plain([title, subtitle, keywords].join(' '))
      return words.every(word => text.includes(word))
    })
}

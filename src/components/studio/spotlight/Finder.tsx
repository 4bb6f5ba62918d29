/*
 * Searches the studio's catalogue for the typed text and hands two nodes, the result list and the
 * search field, to the caller's `children` function, which decides where each stands and which of
 * them scrolls. The typed text is the one piece of state: when it changes, the groups are looked
 * up again and both nodes are built anew. A pressed result goes through `open`, which passes it to
 * one of the two callbacks from the props.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {Pressable, View} from 'react-native'
import {ChevronLeft_Stroke2_Corner0_Rounded as Left} from '@/components/icons/ChevronLeft'
import {ChevronRight_Stroke2_Corner0_Rounded as Right} from '@/components/icons/ChevronRight'
import {DotGrid_Stroke2_Corner0_Rounded as Panel} from '@/components/icons/DotGrid'
import {PageText_Stroke2_Corner0_Rounded as Page} from '@/components/icons/PageText'
import {useReading} from '@/components/kit/reading'
import {Empty} from '@/components/notes/Empty'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {Eyebrow} from '@/components/search/Eyebrow'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useIsSeller} from '@/state/money/queries/seller'
import type {RouteName} from '@/state/shell/routes/table'
import {findStudioScreens, type StudioEntry} from '@/state/studio/catalogue'
import type {FocusedKey} from '@/state/studio/queries/focused/titles'

interface Props {
  /** What is looked for at first. */
  query?: string
  /** Fills the workspace with a view. Without it, only pages are found. */
  onFocused?: (key: FocusedKey) => void
  onScreen: (route: RouteName) => void
  /** Puts the results where they scroll. */
  children: (results: ReactNode, field: ReactNode) => ReactNode
}

/** Finds pages and views of the studio by their names. */
export function Finder({query = '', onFocused, onScreen, children}: Props) {
  const {t, i18n} = useLingui()
  // `query` only seeds the state. A new value of the prop does not reach the field while the
  // Finder stays mounted.
  const [typed, setTyped] = useState(query)
  const sells = useIsSeller()
  const groups = findStudioScreens({
    typed,
    sells,
    hasFocused: !!onFocused,
    // Hands over the i18n of this render, so the lookup works with words in the language that is
    // active now.
    translate: words => i18n._(words),
  })
  // Headings by group key, built during render because `t` comes from the hook. A group without an
  // entry here shows its bare key.
  const names: Record<string, string> = {
    creator: t`What you make`,
    growth: t`How it grows`,
    storefront: t`Your web store`,
    account: t`Money and address`,
    orders: t`Orders`,
    catalogue: t`What you sell`,
    team: t`Team`,
  }
  // `focused` comes before `route`: an entry that has both fills the workspace and opens no page.
  // `hasFocused` above must therefore stay in step with `onFocused`, since an entry with `focused`
  // does nothing when the callback is absent.
  const open = ({route, focused}: StudioEntry) => {
    if (focused) onFocused?.(focused)
    else if (route) onScreen(route)
  }
  const field = (
    <SearchInput
      testID="spotlightField"
      label={t`Search the studio`}
      placeholder={t`Search the studio`}
      value={typed}
      onChangeText={setTyped}
    />
  )
  // The sentence for no results quotes the trimmed text, so “ tax ” is shown as “tax”, while the
  // lookup gets the text just as it was typed.
  const results = groups.length ? (
    <View style={a.gap_lg}>
      {groups.map(({key, screens}) => (
        <View key={key} style={a.gap_xs}>
          <Eyebrow text={names[key] ?? key} />
          {screens.map(entry => (
            <Result key={entry.key} entry={entry} onPress={() => open(entry)} />
          ))}
        </View>
      ))}
    </View>
  ) : (
    <Empty sentence={t`Nothing found for “${typed.trim()}”`} />
  )
  // Results come first and the field second, though both callers place the field on top. Swapping
  // the arguments would still type-check, as both are ReactNode.
  return children(results, field)
}

function Result({entry, onPress}: {entry: StudioEntry; onPress: () => void}) {
  const {t} = useLingui()
  const {row, textStart, either} = useReading()
  const {atoms} = useTheme()
  // The glyph follows the same test as `open`, so the panel icon marks the entries that go to
  // `onFocused`.
  const Glyph = entry.focused ? Panel : Page
  const Chevron = either(Right, Left)
  const title = t(entry.title)
  return (
    <Pressable
      testID={`spotlight-${entry.key}`}
      accessibilityRole="button"
      accessibilityLabel={title}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.rounded_md,
        {minHeight: 44},
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <Glyph size="md" fill={atoms.text_contrast_medium.color} />
      <Text style={[a.flex_1, a.text_md, textStart]}>{title}</Text>
      <Chevron size="sm" fill={atoms.text_contrast_low.color} />
    </Pressable>
  )
}

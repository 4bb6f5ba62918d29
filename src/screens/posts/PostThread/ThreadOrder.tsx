/*
 * Draws one button that names the current sort of the replies and opens a menu with two groups,
 * one for the sort and one for the view. It keeps no choice of its own: both values come in as
 * props, a press goes out through onSort or onView, and the marks move once the parent passes the
 * new value back. Both groups are built by the same helper from a table of names.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {TinyChevronBottom_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/TinyChevronBottom'
import {useRow} from '@/components/kit/row'
import * as Menu from '@/components/Menu'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ThreadSort, ThreadView} from '@/state/posts/queries/thread/types'

interface Props {
  sort: ThreadSort
  view: ThreadView
  onSort: (sort: ThreadSort) => void
  onView: (view: ThreadView) => void
}

const TITLE = {marginBottom: 4}

/** Above the replies: in which order they stand, and how. */
export function ThreadOrder({sort, view, onSort, onView}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  // The items stand in the menu in the order written here, and Record makes the type checker ask
  // for a name as soon as ThreadSort gains a value.
  const sorts: Record<ThreadSort, string> = {
    top: t`Top replies`,
    newest: t`Newest first`,
    oldest: t`Oldest first`,
  }
  const views: Record<ThreadView, string> = {
    linear: t`List`,
    tree: t`Tree`,
  }
  // Object.keys gives plain strings, hence the cast back to Value. With sort at 'newest' the
  // second of the three items is marked, and pressing the third calls onSort('oldest'). Pressing
  // the marked item calls back too, with the value it already has.
  const choices = <Value extends string>(
    names: Record<Value, string>,
    chosen: Value,
    choose: (value: Value) => void,
  ) =>
    (Object.keys(names) as Value[]).map(value => (
      <Menu.Item
        key={value}
        label={names[value]}
        selected={value === chosen}
        onPress={() => choose(value)}
      >
        <Menu.ItemText>{names[value]}</Menu.ItemText>
        <Menu.ItemRadio selected={value === chosen} />
      </Menu.Item>
    ))
  return (
    <Menu.Root>
      <Menu.Trigger label={t`Order of the replies`}>
        {({props, state}) => (
          <Pressable {...props} hitSlop={{top: 4, bottom: 4}}>
            <View
              style={[
                row,
                a.align_center,
                a.gap_sm,
                a.px_lg,
                a.py_md,
                state.pressed && {opacity: 0.5},
              ]}
            >
              <Text style={[a.text_sm, a.font_semi_bold, atoms.text_contrast_medium]}>
                {sorts[sort]}
              </Text>
              <Chevron width={8} fill={atoms.text_contrast_medium.color} />
            </View>
          </Pressable>
        )}
      </Menu.Trigger>
      <Menu.Outer>
        <Menu.LabelText style={TITLE}>{t`Sort by`}</Menu.LabelText>
        <Menu.Group>{choices(sorts, sort, onSort)}</Menu.Group>
        <Menu.LabelText style={[TITLE, a.mt_md]}>{t`Shown as`}</Menu.LabelText>
        <Menu.Group>{choices(views, view, onView)}</Menu.Group>
      </Menu.Outer>
    </Menu.Root>
  )
}

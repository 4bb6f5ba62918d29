import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {ArrowTopCircle_Stroke2_Corner0_Rounded as Up} from '@/components/icons/ArrowTopCircle'
import {CirclePlus_Stroke2_Corner0_Rounded as More} from '@/components/icons/CirclePlus'
import {EyeSlash_Stroke2_Corner0_Rounded as EyeSlash} from '@/components/icons/EyeSlash'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {useLink} from '@/components/Link/useLink'
import {LINEAR_AVI_WIDTH, OUTER_SPACE, TREE_AVI_WIDTH} from '@/components/posts/thread/layout'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useAnalytics} from '@/state/analytics/analytics'
import type {ReadMoreItem, ReadMoreUpItem} from '@/state/posts/queries/thread/types'
import {useThreadView} from '../view-context'
import {ReplyLine} from './row-frame'
import {TreeBranch} from './TreeBranch'

/** Leads to the thread of the post whose replies were left out. */
export function ThreadItemReadMore({item}: {item: ReadMoreItem}) {
  const {t} = useLingui()
  const isTree = useThreadView() === 'tree'
  const {moreReplies, depth, skippedIndentIndices} = item
  const label = t`${plural(moreReplies, {one: 'Read # more reply', other: 'Read # more replies'})}`
  const mark = <Mark edge={isTree ? TREE_AVI_WIDTH : LINEAR_AVI_WIDTH} icon={More} />
  return (
    <LinkRow href={item.href} label={label}>
      {words =>
        isTree ? (
          <TreeBranch depth={depth + 1} skipped={skippedIndentIndices} isLastChild head={mark}>
            <View style={[a.justify_center, {minHeight: TREE_AVI_WIDTH}]}>{words}</View>
          </TreeBranch>
        ) : (
          <LinearRow>
            <View style={{width: LINEAR_AVI_WIDTH}}>
              <View style={{height: 8}}>
                <ReplyLine />
              </View>
              {mark}
            </View>
            <View style={{paddingTop: 8}}>{words}</View>
          </LinearRow>
        )
      }
    </LinkRow>
  )
}

/** Leads to the thread of the first post above that was loaded. */
export function ThreadItemReadMoreUp({item}: {item: ReadMoreUpItem}) {
  const {t} = useLingui()
  return (
    <LinkRow href={item.href} label={t`Read what came before`}>
      {words => (
        <LinearRow>
          <View style={[a.pt_md, {width: LINEAR_AVI_WIDTH}]}>
            <Mark edge={LINEAR_AVI_WIDTH} icon={Up} />
            <View style={{height: 8}}>
              <ReplyLine />
            </View>
          </View>
          <View style={a.pt_md}>{words}</View>
        </LinearRow>
      )}
    </LinkRow>
  )
}

const Mark = ({icon: Icon, edge}: {icon: typeof More; edge: number}) => (
  <View style={[a.align_center, a.justify_center, {width: edge, height: TREE_AVI_WIDTH}]}>
    <Icon size="md" fill={useTheme().atoms.text_contrast_low.color} />
  </View>
)

const LinearRow = ({children}: {children: ReactNode}) => (
  <View
    style={[useRow(), a.align_center, a.gap_md, {paddingHorizontal: OUTER_SPACE, paddingBottom: 2}]}
  >
    {children}
  </View>
)

interface LinkRowProps {
  href: string
  label: string
  children: (words: ReactNode) => ReactNode
}

function LinkRow({href, label, children}: LinkRowProps) {
  const {palette, atoms} = useTheme()
  const link = useLink({to: href, displayText: ''})
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={label}
      onPress={link.onPress}
      style={({pressed}) => pressed && atoms.bg_contrast_25}
    >
      {children(<Text style={[a.text_sm, {color: palette.primary_600}]}>{label}</Text>)}
    </Pressable>
  )
}

/** At the end of a thread: opens the replies that are kept apart. */
export function ThreadItemShowOtherReplies({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const {atoms} = useTheme()
  const reading = useReading()
  const label = t`Show the other replies`
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={() => {
        onPress()
        metric('thread:click:showOtherReplies')
      }}
      style={({pressed}) => [
        reading.row,
        a.w_full,
        a.align_center,
        a.px_lg,
        a.py_lg,
        a.border_t,
        atoms.border_contrast_low,
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          atoms.bg_contrast_50,
          {width: 26, height: 26, borderRadius: 13},
          reading.marginEnd(4),
        ]}
      >
        <EyeSlash size="sm" fill={atoms.text_contrast_medium.color} />
      </View>
      <Text numberOfLines={1} style={[a.flex_1, atoms.text_contrast_medium, reading.textStart]}>
        {label}
      </Text>
    </Pressable>
  )
}

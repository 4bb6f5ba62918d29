import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {CircleBanSign_Stroke2_Corner0_Rounded as Ban} from '@/components/icons/CircleBanSign'
import {CircleQuestion_Stroke2_Corner2_Rounded as Question} from '@/components/icons/CircleQuestion'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import type {IconComponent} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import {Error as LoadError} from '@/components/List/Error'
import {LINEAR_AVI_WIDTH, OUTER_SPACE} from '@/components/posts/thread/layout'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ThreadPostNoUnauthenticatedItem} from '@/state/posts/queries/thread/types'
import {useRequireAuth} from '@/state/session'
import {ReplyLine, ThreadItemPostParentReplyLine} from './row-frame'

interface NoteProps {
  icon: IconComponent
  children: ReactNode
}

/** A line in the place of a post, its mark where the picture would be. */
function Note({icon: Icon, children}: NoteProps) {
  const {atoms} = useTheme()
  const row = useRow()
  return (
    <View style={[row, a.align_center, a.rounded_md, a.py_md, atoms.bg_contrast_25]}>
      <View style={[a.align_center, {width: LINEAR_AVI_WIDTH}]}>
        <Icon size="md" fill={atoms.text_contrast_low.color} />
      </View>
      <Text style={[a.flex_1, a.text_md, atoms.text_contrast_medium]}>{children}</Text>
    </View>
  )
}

interface TombstoneProps {
  type: 'blocked' | 'not-found'
  /** The thread was opened for this very post. */
  isAnchor?: boolean
}

export function ThreadItemPostTombstone({type, isAnchor = false}: TombstoneProps) {
  const {t} = useLingui()
  const isBlocked = type === 'blocked'
  const icon = isBlocked ? Ban : Question
  const sentence = isBlocked ? t`You can’t see this post` : t`This post is no longer there`
  if (isAnchor) {
    return (
      <LoadError
        icon={icon}
        title={sentence}
        message={
          isBlocked
            ? t`One of you has blocked the other.`
            : t`Its author may have deleted it, or left.`
        }
      />
    )
  }
  return (
    <View style={{paddingHorizontal: OUTER_SPACE, paddingVertical: OUTER_SPACE / 2}}>
      <Note icon={icon}>{sentence}</Note>
    </View>
  )
}

/** A post above the main one that its author shows to signed-in readers alone. */
export function ThreadItemPostNoUnauthenticated({item}: {item: ThreadPostNoUnauthenticatedItem}) {
  const {t} = useLingui()
  const row = useRow()
  return (
    <View style={{paddingHorizontal: OUTER_SPACE}}>
      <ThreadItemPostParentReplyLine item={item} />
      <Note icon={Lock}>{t`The author shows this post to signed-in readers only`}</Note>
      {item.ui.showChildReplyLine && (
        <View style={[row, {height: 12}]}>
          <View style={{width: LINEAR_AVI_WIDTH}}>
            <ReplyLine style={a.mt_xs} />
          </View>
        </View>
      )}
    </View>
  )
}

export function ThreadItemAnchorNoUnauthenticated() {
  const {t} = useLingui()
  const requireAuth = useRequireAuth()
  return (
    <LoadError
      icon={Lock}
      title={t`This post is for signed-in readers`}
      message={t`Its author has asked that only people with an account can see it.`}
    >
      <Button
        label={t`Sign in`}
        color="primary"
        size="large"
        style={a.mt_md}
        onPress={() => requireAuth(() => {})}
      >
        <ButtonText>{t`Sign in`}</ButtonText>
      </Button>
    </LoadError>
  )
}

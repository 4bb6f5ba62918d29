/*
 * Draws a row that looks like an empty post, with the reader's own picture, and opens the composer
 * when pressed. Below it come the posts still waiting to be sent, outside the pressable area, so a
 * press on them doesn't open the composer through this row. Picture and name come from the profile
 * query, narrowed to one field each.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {WaitingPosts} from '@/components/composer/unsent/WaitingPosts'
import {PencilLine_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/PencilLine'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {AVATAR} from '@/components/posts/PostFrame'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'

/** Invites to write, above the first post. What was posted without a network waits below. */
export function ComposerPrompt() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const {currentAccount} = useSession()
  // Undefined when nobody is signed in; the optional chaining here and at the handle below lets
  // the row draw all the same.
  const did = currentAccount?.did
  // Each follow counts the own profile anew: the page is not drawn for that.
  const {data: avatar} = useProfileQuery({did, select: profile => profile.avatar})
  // A string is compared by value, so a refetched profile with the same name causes no redraw. It
  // may also be empty or missing, and the || below then falls back to the handle.
  const {data: name} = useProfileQuery({did, select: profile => profile.displayName})
  const {openComposer} = useOpenComposer()
  return (
    <>
      <Pressable
        testID="composerPrompt"
        accessibilityRole="button"
        accessibilityLabel={t`Write a post`}
        onPress={() => openComposer({logContext: 'Other'})}
        style={({pressed}) => [
          reading.row,
          a.align_center,
          a.gap_md,
          a.px_lg,
          a.py_md,
          pressed && atoms.bg_contrast_25,
        ]}
      >
        <UserAvatar size={AVATAR} avatar={avatar} name={name || currentAccount?.handle} />
        <Text style={[a.flex_1, atoms.text_contrast_medium]}>
          <Trans>What’s new?</Trans>
        </Text>
        <Pencil size="md" fill={atoms.text_contrast_medium.color} />
      </Pressable>
      <View style={a.px_lg}>
        <WaitingPosts under={null} faceWidth={AVATAR} />
      </View>
    </>
  )
}

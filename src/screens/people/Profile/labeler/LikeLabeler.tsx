/*
 * Shows a heart that likes or unlikes a labeler, and a link to the people who like it. The address
 * of the user's like decides everything: it fills the heart, picks the label and tells which
 * record to delete. After the server has agreed, the new state is written into the query cache,
 * from where it is meant to come back through the labeler prop.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {View} from 'react-native'
import type {LabelerViewDetailed} from '@/atproto/lexicon/labeler'
import {useOnce} from '@/base/useOnce'
import {Button} from '@/components/Button/Button'
import {useLikesText} from '@/components/feeds/card/useLikesText'
import {
  Heart2_Filled_Stroke2_Corner0_Rounded as Liked,
  Heart2_Stroke2_Corner0_Rounded as NotLiked,
} from '@/components/icons/Heart2'
import {useReading} from '@/components/kit/reading'
import {InlineLinkText} from '@/components/Link/Link'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {logger} from '@/logger'
import {storeLabelerLike} from '@/state/moderation/queries/labelers/info'
import {useLikeMutation, useUnlikeMutation} from '@/state/moderation/queries/labelers/like'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useRequireAuth} from '@/state/session'

/** The heart of a labeler, and who else likes it. */
export function LikeLabeler({labeler}: {labeler: LabelerViewDetailed}) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const {did} = labeler.creator
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const haptic = useHaptics()
  const requireAuth = useRequireAuth()
  const {once} = useOnce()
  const {mutateAsync: like} = useLikeMutation()
  const {mutateAsync: unlike} = useUnlikeMutation()
  // The address of the user's own like record, or undefined without one.
  const uri = labeler.viewer?.like

  // Passed through requireAuth and then once, so signing in is dealt with before anything is sent.
  const toggle = async () => {
    haptic()
    try {
      if (uri) {
        await unlike({uri})
        // Written only after the await: if the request fails, the stored like stays as it was and
        // the heart needs no turning back.
        storeLabelerLike(queryClient, did, undefined)
      } else {
        const liked = await like({uri: labeler.uri, cid: labeler.cid})
        // Stores the address of the new record rather than a mere flag, because the next press
        // needs it to unlike.
        storeLabelerLike(queryClient, did, liked.uri)
      }
    } catch (error) {
      logger.error('Failed to toggle labeler like', {message: String(error)})
      Toast.showError(error, t`Your like could not be changed. Please try again.`)
    }
  }
  const Heart = uri ? Liked : NotLiked
  // A missing count is taken as 0, and then the link is left out.
  const count = labeler.likeCount ?? 0
  const people = useLikesText(count)
  return (
    <View style={[reading.row, a.align_center, a.gap_sm]}>
      <Button
        testID="toggleLikeBtn"
        label={uri ? t`Unlike this moderation service` : t`Like this moderation service`}
        size="small"
        color="secondary"
        shape="round"
        onPress={() => requireAuth(() => once(toggle))}
      >
        <Heart size="md" fill={uri ? palette.negative_500 : atoms.text.color} />
      </Button>
      {count > 0 && (
        <InlineLinkText
          to={makeProfileLink(labeler.creator, 'labeler', 'liked-by')}
          label={people}
          style={[a.text_sm, a.font_semi_bold, atoms.text_contrast_medium]}
        >
          {people}
        </InlineLinkText>
      )}
    </View>
  )
}

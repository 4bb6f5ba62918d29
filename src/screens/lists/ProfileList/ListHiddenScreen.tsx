/*
 * Stands in for a list while the surrounding hider keeps it hidden, and offers only the steps that
 * apply: removing it from the feeds, unmuting, unblocking, an explanation, showing it anyway,
 * going back. What the hider decides comes through its context hook, what the reader has set up
 * comes from the subscription and the saved feeds.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {ListView} from '@/atproto/lexicon/graph'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {EyeSlash_Stroke2_Corner0_Rounded as EyeSlash} from '@/components/icons/EyeSlash'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import {useHider} from '@/components/lists/Hider'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {sanitizeHandle} from '@/lib/strings/handles'
import {logger} from '@/logger'
import {useSubscription} from '@/state/lists/useSubscription'
import {useRemoveFeedMutation} from '@/state/queries/preferences/mutations'
import {useKnownPreferences} from '@/state/queries/preferences/query'
import {useGoBack} from '@/state/shell/navigation/go-back'

/** Stands for a list that moderation hides. It also ends what the list still does for the reader. */
export function ListHiddenScreen({list}: {list: ListView}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const goBack = useGoBack()
  // Without reveal, the button that shows the list anyway is left out.
  const {isHidden, reveal, explain} = useHider()
  // Muting and blocking share one isBusy: while either is being undone, both buttons wait.
  const {isBusy, isMuted, isBlocked, unmute, unblock} = useSubscription(list)
  // Has an isBusy of its own, so removing the list from the feeds leaves the other buttons as they
  // are.
  const saved = useRemoveSaved(list)
  const handle = sanitizeHandle(list.creator.handle, '@')
  // Rendered beside the content at all times, so it has to step aside itself once the list is
  // revealed.
  if (!isHidden) return null
  return (
    <>
      <Layout.ViewHeader title="" />
      <View
        testID="listHiddenScreen"
        style={[a.flex_1, a.align_center, a.gap_md, a.px_xl, {paddingTop: 72}]}
      >
        <EyeSlash size="2xl" fill={atoms.text_contrast_medium.color} />
        <Text accessibilityRole="header" style={[a.text_3xl, a.font_bold, a.text_center]}>
          {t`This list is hidden`}
        </Text>
        <Text style={[a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
          {t`This list by ${handle} may have something in its name or description that you don’t want to see.`}
        </Text>
        <View style={[a.w_full, a.gap_sm, a.pt_lg, {maxWidth: 320}]}>
          {saved.remove && (
            <Act label={t`Remove from my feeds`} {...saved} onPress={saved.remove} />
          )}
          {isMuted && <Act label={t`Unmute the list`} isBusy={isBusy} onPress={unmute} />}
          {isBlocked && <Act label={t`Unblock the list`} isBusy={isBusy} onPress={unblock} />}
          <Act label={t`Why?`} onPress={explain} />
          {reveal && <Act label={t`Show anyway`} onPress={reveal} />}
          <Act label={t`Go back`} color="primary" onPress={() => goBack()} />
        </View>
      </View>
    </>
  )
}

interface ActProps {
  label: string
  isBusy?: boolean
  color?: 'primary' | 'secondary'
  onPress: () => void
}

/**
 * While busy it is disabled and shows a loader before its label.
 */
const Act = ({label, isBusy = false, color = 'secondary', onPress}: ActProps) => (
  <Button label={label} size="large" color={color} disabled={isBusy} onPress={onPress}>
    {isBusy && <ButtonIcon icon={Loader} position="left" />}
    <ButtonText>{label}</ButtonText>
  </Button>
)

/**
 * Finds the saved entry of this list and gives back a way to remove it, guarded against a second
 * run while the first is under way.
 */
function useRemoveSaved({uri}: ListView) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useRemoveFeedMutation()
  const saved = useKnownPreferences(({savedFeeds}) => savedFeeds.find(({value}) => value === uri))
  const remove = () =>
    once(async () => {
      try {
        // Awaited, so the toast about success can't come before the change went through.
        if (saved) await mutateAsync(saved)
        Toast.show(t`Removed from your feeds`)
      } catch (error) {
        // The failure ends here, in the log and in a toast, and is not thrown on to the button.
        logger.error('Failed to remove a hidden list from the feeds', {message: error})
        Toast.showError(error)
      }
    })
  // Without a saved entry remove is undefined, and by that the screen knows to leave its button
  // out.
  return {isBusy, remove: saved && remove}
}

/*
 * Shows the profile island for whatever request the island store holds at the moment. A request
 * for views gets the list of visitors; any other one loads the account by its DID and shows the
 * share sheet with its dialogs. Until that account is there, a loader or the error with a retry
 * takes its place.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {Island} from '@/components/island/Island'
import {useIslandPress} from '@/components/island/press'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {
  closeProfileIsland,
  type ProfileIslandRequest,
  reopenProfileIsland,
  useProfileIsland,
} from '@/state/shell/islands/requests'
import {Confirmations} from './Confirmations'
import {SpineProfileShareIsland} from './SpineProfileShareIsland'
import {SpineProfileViewsIsland} from './SpineProfileViewsIsland'

/** One account in an island: its address and what can be done about it, or who came to look at it. */
export function SpineProfileHost() {
  const {t} = useLingui()
  return (
    <Island
      of={useProfileIsland()}
      name="profile"
      label={t`Profile`}
      testID="profileIsland"
      onClose={closeProfileIsland}
      reopen={reopenProfileIsland}
    >
      {request =>
        request.show === 'views' ? <SpineProfileViewsIsland /> : <Share request={request} />
      }
    </Island>
  )
}

function Share({request}: {request: ProfileIslandRequest}) {
  const {data: profile, error, refetch} = useProfileQuery({did: request.did})
  // Both controls are made before the early return below, because hooks must run in the same order
  // on every render.
  const blockControl = useDialogControl()
  const reportControl = useDialogControl()
  // The missing profile decides, not the error: when a later fetch fails while an earlier profile
  // is still held, the sheet stays.
  if (!profile) return <Waiting error={error} retry={() => void refetch()} />
  // The sheet's rows and the dialogs must get the very same controls, or a press on block or
  // report would open nothing.
  const controls = {profile, blockControl, reportControl}
  return (
    <>
      <SpineProfileShareIsland {...controls} />
      <Confirmations {...controls} />
    </>
  )
}

function Waiting({error, retry}: {error: unknown; retry: () => void}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const press = useIslandPress()
  return (
    <View style={[a.align_center, a.justify_center, a.gap_lg, a.p_2xl, {minHeight: 200}]}>
      {error ? (
        <>
          <Text style={[a.text_md, a.text_center, text_contrast_medium]}>{cleanError(error)}</Text>
          <Button label={t`Try again`} size="small" color="secondary" {...press(retry)}>
            <ButtonText>{t`Try again`}</ButtonText>
          </Button>
        </>
      ) : (
        <Loader size="xl" />
      )}
    </View>
  )
}

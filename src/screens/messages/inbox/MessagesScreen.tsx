import {useLingui} from '@lingui/react/macro'
import {AgeRestrictedScreen} from '@/components/age/AgeRestrictedScreen'
import {useAgeAssuranceCopy} from '@/components/age/network/copy'
import {ButtonText} from '@/components/Button/Button'
import {Link} from '@/components/Link/Link'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {MaybeLayout} from './MaybeLayout'
import {MessagesScreenInner} from './MessagesScreenInner'

type Props = Partial<ScreenProps<'Messages'>> & {embedded?: boolean; hub?: boolean}

/** Everybody the user writes with. */
export function MessagesScreen(props: Props) {
  const {t} = useLingui()
  const {chatsInfoText} = useAgeAssuranceCopy()
  return (
    <AgeRestrictedScreen
      screenTitle={t`Messages`}
      infoText={chatsInfoText}
      rightHeaderSlot={
        <Link to="/messages/settings" label={t`Message settings`} size="small" color="secondary">
          <ButtonText>{t`Message settings`}</ButtonText>
        </Link>
      }
    >
      <MaybeLayout embedded={props.embedded} hub={props.hub}>
        <MessagesScreenInner {...props} />
      </MaybeLayout>
    </AgeRestrictedScreen>
  )
}

/*
 * Puts a centred line of text where the composer would be, for an account that is blocked or
 * deleted. BlockedLine reads the direction of the block from the moderation causes: a 'blocking'
 * cause is the viewer's own block and brings a button, while without one there is only the text.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {ModerationDetailsDialog} from '@/components/moderation/ModerationDetailsDialog'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {useProfileBlockMutationQueue} from '@/state/people/queries/profile/block'
import {useOther} from '../conversation/useOther'
import type {Member} from '../message/context'

/** In the field's place, where one of the two has blocked the other. */
export function BlockedLine({other}: {other: Member}) {
  const {t} = useLingui()
  // The member passed in stands for the profile until useOther has one. While moderation is
  // missing no cause is found, so the line has no button yet.
  const {profile = other, moderation} = useOther(other)
  const details = useDialogControl()
  const [, unblock] = useProfileBlockMutationQueue(profile)
  const own = moderation?.causes.find(({type}) => type === 'blocking')
  // A block that comes from a list isn't lifted by unblocking one account, so the button then
  // opens the details.
  const isByList = own?.source.type === 'list'
  const release = () => unblock().catch(error => Toast.showError(error))
  return (
    <FootLine text={own ? t`You have blocked this account.` : t`You can’t write to this account.`}>
      {own && (
        <Button
          label={isByList ? t`Why?` : t`Unblock`}
          color="secondary"
          size="small"
          onPress={() => (isByList ? details.open() : void release())}
        >
          <ButtonText>{isByList ? t`Why?` : t`Unblock`}</ButtonText>
        </Button>
      )}
      {own && <ModerationDetailsDialog control={details} cause={own} />}
    </FootLine>
  )
}

/** In the field's place, where the other one has gone for good. */
export function GoneLine() {
  const {t} = useLingui()
  return <FootLine text={t`This account is deleted.`} />
}

/** A line that stands where one would write. */
function FootLine({text, children}: {text: string; children?: React.ReactNode}) {
  const {atoms} = useTheme()
  return (
    <View style={[a.align_center, a.gap_sm, a.px_2xl, a.py_md, atoms.bg]}>
      <Text style={[a.text_sm, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
        {text}
      </Text>
      {children}
    </View>
  )
}

import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {ArrowRight_Stroke2_Corner0_Rounded as ArrowRight} from '@/components/icons/ArrowRight'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {InlineLinkText} from '@/components/Link/Link'
import {Admonition} from '@/components/notes/Admonition'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_MIRVAK_V1} from '@/env/scope'
import {urls} from '@/lib/links/hosts'

/** Why the service did not take a handle. */
export function ChangeHandleError({error}: {error: unknown}) {
  return <Admonition type="error">{useRefusal()(error)}</Admonition>
}

export function useRefusal() {
  const {t} = useLingui()
  return (error: unknown): string => {
    const message = error instanceof Error ? error.message : ''
    if (message.startsWith('Handle already taken')) return t`Somebody already has this username.`
    switch (message) {
      case 'Reserved handle':
        return t`This username is reserved. Please choose another one.`
      case 'Handle too long':
        return t`This username is too long.`
      case 'Input/handle must be a valid handle':
        return t`That can’t be a username.`
      case 'Rate Limit Exceeded':
        return t`You have changed it too often. Please try again later.`
      default:
        return t`Your username could not be changed. Please try again.`
    }
  }
}

export function SuccessMessage({text}: {text: string}) {
  const {palette} = useTheme()
  const row = useRow()
  return (
    <View accessibilityLiveRegion="polite" style={[row, a.align_center, a.gap_sm]}>
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_full,
          {width: 24, height: 24, backgroundColor: palette.positive_500},
        ]}
      >
        <Check size="sm" fill={palette.white} />
      </View>
      <Text style={[a.flex_1, a.text_md, a.font_medium, a.leading_snug]}>{text}</Text>
    </View>
  )
}

/** Invites people to go by a domain that they own. */
export function OwnDomainOffer({goToOwnHandle}: {goToOwnHandle: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {either} = useReading()
  if (IS_MIRVAK_V1) return null
  return (
    <View style={a.gap_md}>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_high]}>
        {t`Do you own a domain? It can be your username, and everybody sees that you are who you say you are.`}{' '}
        <InlineLinkText
          disableMismatchWarning
          to={urls.website.blog.domainHandles}
          label={t`Read more about domains as usernames`}
        >
          {t`Read more`}
        </InlineLinkText>
      </Text>
      <Button
        label={t`My own domain`}
        variant="outline"
        color="secondary"
        size="large"
        onPress={goToOwnHandle}
      >
        <ButtonText>{t`My own domain`}</ButtonText>
        <ButtonIcon icon={either(ArrowRight, ArrowLeft)} position="right" />
      </Button>
    </View>
  )
}

/*
 * Stands in for the area's pages under a plain header: a loader as long as there is no error,
 * otherwise the reason and, if `onRetry` is given, a button to try again.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {DistributionApiError} from '@/lib/distribution/api/client'
import {textOf} from '@/lib/errors/texts'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {Waiting} from './Waiting'

interface Props {
  error?: unknown
  onRetry?: () => void
}

/** Until it is known what the account may do there. */
export function Splash({error, onRetry}: Props) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  return (
    <View style={[a.flex_1, bg]}>
      <ScreenHeader title={t`Distribution`} />
      {error ? <Failed error={error} onRetry={onRetry} /> : <Waiting />}
    </View>
  )
}

/**
 * The backend's own message is shown only for a `DistributionApiError` that isn't NO_SESSION.
 * Everything else goes through `textOf`, with the error as a string for its second argument; a
 * failed network request, for example, takes that way.
 */
function Failed({error, onRetry}: Props) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  // Without a session the backend was never asked.
  const isTold = error instanceof DistributionApiError && error.code !== 'NO_SESSION'
  // While a retry runs this stays on screen for as long as the caller still passes an error.
  return (
    <View style={[a.flex_1, a.align_center, a.justify_center, a.gap_lg, a.px_2xl]}>
      <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.text_center]}>
        {t`The distribution can’t be opened`}
      </Text>
      <Text style={[a.text_sm, a.text_center, text_contrast_medium]}>
        {isTold ? error.message : textOf(error, String(error))}
      </Text>
      {onRetry && (
        <Button label={t`Try again`} size="large" color="primary" onPress={onRetry}>
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      )}
    </View>
  )
}

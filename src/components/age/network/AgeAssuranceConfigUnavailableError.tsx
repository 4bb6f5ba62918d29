/*
 * Shows an error with a button that fetches the network's age rules again. The outcome of the
 * fetch is not read here, and a failed one is swallowed, so the notice stays until its parent
 * stops rendering it. The parents choose it while `state.error` is 'config' and access is less
 * than full.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import type {StyleProp, ViewStyle} from 'react-native'
import {ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateCounterClockwise'
import * as Admonition from '@/components/notes/Admonition'
import {refetchConfig} from '@/state/age/network-fetch'

/** Without the network's rules nobody can say what an account may see. */
export function AgeAssuranceConfigUnavailableError({style}: {style?: StyleProp<ViewStyle>}) {
  const {t} = useLingui()
  return (
    <Admonition.Outer type="error" style={style}>
      <Admonition.Row>
        <Admonition.Icon />
        <Admonition.Content>
          <Admonition.Text>
            <Trans>The network’s rules on age could not be loaded.</Trans>
          </Admonition.Text>
        </Admonition.Content>
        <Admonition.Button
          label={t`Try again`}
          color="negative_subtle"
          onPress={() => void refetchConfig().catch(() => undefined)}
        >
          <ButtonIcon icon={Again} />
          <ButtonText>{t`Try again`}</ButtonText>
        </Admonition.Button>
      </Admonition.Row>
    </Admonition.Outer>
  )
}

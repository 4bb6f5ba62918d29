import {useLingui} from '@lingui/react/macro'
import {useSyncExternalStore} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {nameOf} from '@/lib/distribution/person'
import {isolated} from '@/lib/strings/text'
import {Card, SectionLabel} from '@/screens/distribution/kit/Card'
import {useDir} from '@/screens/distribution/kit/dir'
import {
  discardDeadLetter,
  getDeadLetters,
  retryDeadLetter,
  subscribeToOutbox,
} from '@/state/distribution/outbox'
import {useLocalPerson} from '@/state/distribution/people'
import {catchSecondTap} from '@/state/shell/layers'

const subscribe = (listener: () => void) => subscribeToOutbox(() => listener())

/** What the backend refused for good. It stands here until one has decided about it. */
export function Refused() {
  const {t} = useLingui()
  const letters = useSyncExternalStore(subscribe, getDeadLetters, getDeadLetters)
  if (!letters.length) return null
  return (
    <View style={a.gap_sm}>
      <SectionLabel label={t`Could not be sent`} />
      {letters.map(letter => (
        <Letter key={letter.event.clientEventId} {...letter} />
      ))}
    </View>
  )
}

function Letter({event, message}: ReturnType<typeof getDeadLetters>[number]) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {row} = useDir()
  const person = useLocalPerson(event.personId)
  const name = isolated(
    (person && (nameOf(person) || person.code)) || t`Somebody who left the register`,
  )
  const {clientEventId, kind} = event
  const actions = [
    {label: t`Try again`, act: retryDeadLetter, color: 'primary'},
    {label: t`Discard`, act: discardDeadLetter, color: 'secondary'},
  ] as const
  return (
    <Card style={[a.p_lg, a.gap_md]}>
      <View style={a.gap_xs}>
        <Text style={[a.text_md, a.font_bold]}>
          {kind === 'confirm' ? t`Confirm ${name}` : t`Withdraw the confirmation of ${name}`}
        </Text>
        <Text style={[a.text_sm, a.leading_snug, {color: palette.negative_600}]}>{message}</Text>
      </View>
      <View style={[row, a.gap_sm]}>
        {actions.map(({label, act, color}) => (
          <Button
            key={label}
            label={label}
            size="small"
            color={color}
            onPress={() => {
              act(clientEventId)
              // The next card moves up to where the finger is.
              catchSecondTap()
            }}
          >
            <ButtonText>{label}</ButtonText>
          </Button>
        ))}
      </View>
    </Card>
  )
}

/*
 * Shows one person of the local register and lets the agent confirm them or take that back. The
 * route carries an id, and the person is looked up by it, so the page follows the register and not
 * a copy handed over by the list. While the register is still being read, a placeholder stands in
 * for a person not found. Below the details, a foot holds the one button for both directions.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {CircleCheck_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CircleCheck'
import * as Layout from '@/components/Layout'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Person} from '@/lib/distribution/api/types'
import {nameOf} from '@/lib/distribution/person'
import {Card} from '@/screens/distribution/kit/Card'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {Field} from '@/screens/distribution/kit/Field'
import {InitialsAvatar} from '@/screens/distribution/kit/InitialsAvatar'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {CodeChip, Tag} from '@/screens/distribution/kit/Tag'
import {useDistributionMe} from '@/state/distribution/me'
import {useConfirmPerson, useLocalPerson, useLocalRegisterState} from '@/state/distribution/people'
import {useHaptics} from '@/state/preferences/useHaptics'
import {catchSecondTap} from '@/state/shell/layers'
import {Foot} from '../Foot'
import type {DistributionScreenProps} from '../routes'

/** Somebody of the register. Only here a confirmation can be taken back. */
export function PersonDetailScreen({route}: DistributionScreenProps<'PersonDetail'>) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const person = useLocalPerson(route.params.personId)
  // Nobody found means two things: during the reading it is too early to tell, and afterwards the
  // person is gone. Without this check, the page could say 'no longer in your register' for a
  // moment about somebody who is there.
  const isReading = useLocalRegisterState() === 'reading'
  return (
    <View testID="personDetail" style={[a.flex_1, bg]}>
      <ScreenHeader title={t`Person`} />
      {person ? (
        <Details person={person} />
      ) : isReading ? (
        <View style={a.px_lg}>
          <Loading rows={5} />
        </View>
      ) : (
        <Empty page sentence={t`This person is no longer in your register.`} />
      )}
    </View>
  )
}

/**
 * The scrolling details and the foot are siblings, so the button stays in view however long the
 * details are.
 */
function Details({person}: {person: Person}) {
  const {t} = useLingui()
  const width = useContentWidth()
  // The avatar gets this name, even when empty, while the heading gets the one with the fallback.
  // Otherwise initials would be made out of the words 'Without a name'.
  const known = nameOf(person)
  const name = known || t`Without a name`
  const {code, confirmed} = person
  // The order here is the order on the card. `as const` keeps each entry a pair of label and
  // value, which the destructuring below relies on.
  const facts = [
    [t`Identity card`, person.cin],
    [t`Phone`, person.phone],
    [t({message: 'Commune', context: 'Where somebody lives'}), person.commune],
    [t`Neighbourhood`, person.neighborhood],
  ] as const
  // Drops missing and empty values. Somebody with nothing but a phone number gets a card with one
  // line, and with no facts at all the card is left out, so no empty frame shows. The filter does
  // not narrow the type, hence the `!` where the value is used.
  const filled = facts.filter(([, value]) => value)
  return (
    <>
      <Layout.Content
        style={a.flex_1}
        contentContainerStyle={[a.px_lg, a.pt_md, a.pb_xl, a.gap_2xl, width]}
      >
        <View style={[a.align_center, a.gap_sm]}>
          <InitialsAvatar name={known} size={88} confirmed={confirmed} />
          <Text
            accessibilityRole="header"
            style={[a.text_3xl, a.font_bold, a.text_center, a.pt_sm]}
          >
            {name}
          </Text>
          {!!code && (
            <View>
              <CodeChip code={code} size={18} />
            </View>
          )}
          {confirmed && <Tag tone="positive" label={t`Confirmed`} />}
        </View>
        {filled.length > 0 && (
          <Card style={[a.px_lg, a.py_xs]}>
            {filled.map(([label, value]) => (
              <Field key={label} label={label} value={value!} />
            ))}
          </Card>
        )}
      </Layout.Content>
      <Confirm person={person} />
    </>
  )
}

/**
 * Has no state of its own: label, colour, icon and action all follow `confirmed`, and a missing
 * value counts as not confirmed.
 */
function Confirm({person: {id, confirmed}}: {person: Person}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {data: me} = useDistributionMe()
  const {mutate} = useConfirmPerson(me?.agent.id)
  const label = confirmed ? t`Take back` : t`Confirm`
  // The direction is that of the button as drawn: an open person sends 'confirm', a confirmed one
  // 'unconfirm'. A second tap after the change would therefore send the opposite, which is why the
  // tap is caught after the mutation has been started.
  const press = () => {
    haptic('Medium')
    mutate({personId: id, kind: confirmed ? 'unconfirm' : 'confirm'})
    // The same button undoes it now.
    catchSecondTap()
  }
  return (
    <Foot>
      <Button
        testID="personConfirm"
        label={label}
        size="large"
        color={confirmed ? 'secondary' : 'primary'}
        onPress={press}
      >
        {!confirmed && <ButtonIcon icon={Check} position="left" />}
        <ButtonText>{label}</ButtonText>
      </Button>
    </Foot>
  )
}

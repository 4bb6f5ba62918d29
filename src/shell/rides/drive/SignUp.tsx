import {useLingui} from '@lingui/react/macro'
import type {KeyboardTypeOptions} from 'react-native'
import {View} from 'react-native'
import {Still} from '@/components/forms/Still'
import {BigAction} from '@/components/hub/BigAction'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import type {ApplicationField} from '@/lib/rides/api/ride'
import {
  type Answers,
  firstOpen,
  isAnswered,
  questionsOf,
  VEHICLES,
} from '@/lib/rides/drive/application'
import {VEHICLE_NAMES, vehicleWord} from '@/lib/rides/drive/vehicles'
import {LONGEST_ANSWER} from '@/lib/rides/limits'
import {plateText} from '@/lib/strings/plate'
import {hasArabicChars} from '@/locale/direction'
import {PickRow} from '@/shell/hub/picks'
import {Done, Heads, Note, Step} from '@/shell/hub/pieces'
import {useBackTo} from '@/shell/hub/useBackTo'
import type {DriveForm} from '@/state/rides/drive/next'
import type {DriveProps} from './DrivePage'
import {QUESTIONS} from './words'

interface Props extends DriveProps {
  form: DriveForm
  /** Something was chosen in a list that hides "Next" on a small phone. */
  onChoice: () => void
}

/** One question at a time. What was answered stands above, and can be changed. */
export function SignUp({desk, drive, form, onChoice}: Props) {
  const {t} = useLingui()
  const {answers, question} = form
  const {provider, isSending} = drive
  useBackTo(provider || question !== 'name' ? desk.backInForm : null)
  const answered = questionsOf(answers).filter(
    field => field !== question && isAnswered(answers, field),
  )
  const isLast = (firstOpen(answers) ?? question) === question
  const {ask, why} = QUESTIONS[question]
  // In a field, Arabic letters turn the order of the numbers round.
  const plate = plateText(answers.plate)
  const {muted} = useSheetTones()
  return (
    <>
      {!provider && answered.length === 0 && (
        <Note
          title={t`Earn with what you drive`}
          line={t`You name your price for each ride or meal, and are paid in cash. By bicycle you bring meals.`}
        />
      )}
      {answered.length > 0 && (
        <Still isOn={isSending}>
          {answered.map(field => (
            <Told key={field} field={field} answers={answers} onPress={() => desk.ask(field)} />
          ))}
        </Still>
      )}
      <Step key={question}>
        <Heads line={t(ask)} />
        {why && <Text style={[a.text_md, a.leading_snug, {color: muted}]}>{t(why)}</Text>}
        <Still isOn={isSending}>
          {question === 'vehicle' ? (
            <Vehicles
              answers={answers}
              onChoose={vehicle => {
                desk.say('vehicle', vehicle)
                onChoice()
              }}
            />
          ) : (
            <Field
              field={question}
              value={answers[question]}
              onChange={text => desk.say(question, text)}
              onSubmit={() => isAnswered(answers, question) && desk.next()}
            />
          )}
        </Still>
        {question === 'plate' && hasArabicChars(plate) && (
          <Text style={[a.text_md, a.leading_snug]}>{t`Riders read: ${plate}`}</Text>
        )}
        <BigAction
          testID="driveNext"
          label={isLast && !firstOpen(answers) ? t`Send` : t`Next`}
          hint=""
          disabled={isSending || !isAnswered(answers, question)}
          onPress={desk.next}
        />
      </Step>
    </>
  )
}

interface ToldProps {
  field: ApplicationField
  answers: Answers
  onPress: () => void
}

function Told({field, answers, onPress}: ToldProps) {
  const {t} = useLingui()
  const value = answers[field]
  // Numbers and plates run from left to right in every language.
  const isCode = field !== 'name' && field !== 'city' && field !== 'vehicle'
  const shown = isCode ? plateText(value) : field === 'vehicle' ? vehicleWord(t, value) : value
  return <Done label={t(QUESTIONS[field].name)} value={shown} onPress={onPress} />
}

interface VehiclesProps {
  answers: Answers
  onChoose: (vehicle: string) => void
}

function Vehicles({answers, onChoose}: VehiclesProps) {
  const {t} = useLingui()
  return (
    <View role="radiogroup" style={a.gap_sm}>
      {VEHICLES.map(vehicle => (
        <PickRow
          key={vehicle}
          testID={`driveVehicle-${vehicle}`}
          label={t(VEHICLE_NAMES[vehicle])}
          isChosen={answers.vehicle === vehicle}
          isOneOf
          onPress={() => onChoose(vehicle)}
        />
      ))}
    </View>
  )
}

const KEYBOARDS: {[field in ApplicationField]?: KeyboardTypeOptions} = {phone: 'phone-pad'}

interface FieldProps {
  field: ApplicationField
  value: string
  onChange: (text: string) => void
  onSubmit: () => void
}

function Field({field, value, onChange, onSubmit}: FieldProps) {
  const {t} = useLingui()
  const isCode = field === 'plate' || field === 'licence'
  return (
    <TextField.Root>
      <TextField.Input
        autoFocus
        testID="driveAnswer"
        label={t(QUESTIONS[field].name)}
        placeholder={null}
        keyboardType={KEYBOARDS[field]}
        autoCapitalize={isCode ? 'characters' : 'words'}
        autoCorrect={false}
        maxLength={LONGEST_ANSWER}
        returnKeyType="next"
        value={value}
        onChangeText={onChange}
        onSubmitEditing={onSubmit}
      />
    </TextField.Root>
  )
}

import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {createTyped} from '@/base/account-scope'
import {PLACED, useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {AMBER, StarRow} from '@/components/bookings/service/StarRow'
import {Still} from '@/components/forms/Still'
import {
  Star_Filled_Corner0_Rounded as Filled,
  Star_Stroke2_Corner0_Rounded as Outline,
} from '@/components/icons/Star'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP} from '@/components/kit/tokens'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {LONGEST_REVIEW} from '@/lib/shop/limits'
import {useHaptics} from '@/state/preferences/useHaptics'

const GRADES = [1, 2, 3, 4, 5]

export interface Verdict {
  rating: number
  words?: string
}

/** What is being written, by what it is about. */
const written = createTyped<{[about: string]: Verdict | undefined}>(() => ({}))

interface Props {
  /** The id of what was paid for: under it the words are kept until they are sent. */
  about: string
  /** What its buyer has said already. */
  said?: Verdict
  /** Fails when the review is not there. */
  onSend: (verdict: Verdict) => Promise<unknown>
}

/** How something was that somebody paid for, in stars and a few words: what they said, or still can say. */
export function OwnReview({about, said: known, onSend}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // It shows before the server has been asked for it.
  const [sent, setSent] = useState<Verdict>()
  const said = known ?? sent
  return (
    <View style={a.gap_sm}>
      <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold, a.px_xs]}>
        {said ? t`Your review` : t`How was it?`}
      </Text>
      {said ? (
        <View style={[a.gap_xs, a.px_xs]}>
          <StarRow rating={said.rating} size={18} />
          {!!said.words && (
            <Text emoji selectable style={[a.text_md, atoms.text_contrast_high]}>
              {said.words}
            </Text>
          )}
        </View>
      ) : (
        <Form about={about} onSend={onSend} onSent={setSent} />
      )}
    </View>
  )
}

interface FormProps extends Omit<Props, 'said'> {
  onSent: (verdict: Verdict) => void
}

/** The words are asked for once there are stars. */
function Form({about, onSend, onSent}: FormProps) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const {isBusy, once} = useOnce()
  const {rating, words = ''} = written.useValue(all => all[about]) ?? {rating: 0}
  const write = (verdict?: Verdict) => written.set(all => ({...all, [about]: verdict}))
  const send = async () => {
    const verdict = {rating, words: words.trim() || undefined}
    try {
      await onSend(verdict)
      onSent(verdict)
      write()
      Toast.show(t`Thank you for your review`, {type: 'success'})
      return PLACED
    } catch (error) {
      Toast.showError(error)
    }
  }
  return (
    <View style={a.gap_md}>
      <Still isOn={isBusy}>
        <Stars
          rating={rating}
          onChange={stars => {
            playHaptic('Light')
            write({rating: stars, words})
          }}
        />
      </Still>
      {rating > 0 && (
        <>
          <Field
            optional
            multiline
            numberOfLines={3}
            label={t`What others should know`}
            value={words}
            onChangeText={text => write({rating, words: text})}
            maxLength={LONGEST_REVIEW}
            editable={!isBusy}
          />
          <Button
            label={t`Send your review`}
            color="primary"
            size="large"
            disabled={isBusy}
            onPress={() => once(send)}
          >
            <ButtonText>{t`Send your review`}</ButtonText>
          </Button>
        </>
      )}
    </View>
  )
}

function Stars({rating, onChange}: {rating: number; onChange: (stars: number) => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <View role="radiogroup" accessibilityLabel={t`Your stars`} style={row}>
      {GRADES.map(grade => {
        const Star = grade <= rating ? Filled : Outline
        return (
          <Pressable
            key={grade}
            role="radio"
            accessibilityLabel={t`${plural(grade, {one: '# star', other: '# stars'})}`}
            aria-checked={grade === rating}
            onPress={() => onChange(grade)}
            style={({pressed}) => [
              a.align_center,
              a.justify_center,
              {width: MIN_TAP + 4, height: MIN_TAP},
              pressed && {opacity: 0.6},
            ]}
          >
            <Star width={32} fill={grade <= rating ? AMBER : atoms.text_contrast_low.color} />
          </Pressable>
        )
      })}
    </View>
  )
}

/*
 * Draws the font of the texts, the corners and the reading direction as groups of the look form.
 * The font and the corners are each chosen from a fixed list by comparing its entries with form,
 * so a stored value that is not in the list leaves nothing marked. A press sends a single key
 * through change, and the mark moves once the new form comes back down. Corner previews one radius
 * and knows nothing of the form.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {useReading} from '@/components/kit/reading'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {atoms as a, useTheme} from '@/components/theme'
import {FieldGroup, useFormColors} from '@/components/web-store/builder/form'
import {rangeTicks} from '@/lib/web-store/settings/choices'
import type {GroupProps} from './LookForm'
import {BODY_FONTS, fontName} from './look-form'
import {Card, Row, SectionTitle} from './pieces'

/** The letters of the texts. Headings keep theirs. */
export function Letters({form, change}: GroupProps) {
  // The entry of BODY_FONTS itself is what is saved and compared. What fontName makes of it serves
  // only for the label and the test id.
  const {t} = useLingui()
  const {palette} = useTheme()
  const {border} = useFormColors()
  return (
    <View>
      <SectionTitle>{t`Letters`}</SectionTitle>
      <Card border={border}>
        {BODY_FONTS.map(font => (
          <Row
            key={font}
            testID={`font-${fontName(font)}`}
            label={fontName(font)}
            border={border}
            isLast={font === BODY_FONTS.at(-1)}
            isChosen={form.fontFamily === font}
            mark={form.fontFamily === font && <Check size="md" fill={palette.primary_600} />}
            onPress={() => change({fontFamily: font})}
          />
        ))}
      </Card>
    </View>
  )
}

/**
 * Worked out once, when the module loads, as the range does not depend on the form.
 */
const CORNERS = rangeTicks({min: 0, max: 24, step: 6})

export function Shape({form, change}: GroupProps) {
  // Number lets a radius that is held as text match as well: '12' marks the corner of 12. A
  // missing one becomes NaN, which equals nothing; without that step a null would turn into 0 and
  // mark the sharp corner.
  const {t} = useLingui()
  const {row} = useReading()
  const {border} = useFormColors()
  return (
    <View>
      <SectionTitle>{t`Shape`}</SectionTitle>
      <Card border={border}>
        <View style={[a.p_lg, {borderBottomWidth: 1, borderBottomColor: border}]}>
          <FieldGroup label={t`Corners`}>
            <View style={[row, a.justify_between]}>
              {CORNERS.map(radius => (
                <Corner
                  key={radius}
                  radius={radius}
                  isChosen={Number(form.cardRadius ?? Number.NaN) === radius}
                  onPress={() => change({cardRadius: radius})}
                />
              ))}
            </View>
          </FieldGroup>
        </View>
        <View style={a.px_lg}>
          <SwitchRow
            name="lookRtl"
            label={t`Read from the right`}
            description={t`For a web store in Arabic`}
            value={!!form.rtl}
            onChange={rtl => change({rtl})}
          />
        </View>
      </Card>
    </View>
  )
}

interface CornerProps {
  /**
   * Zero stands for sharp corners and has its own label for screen readers.
   */
  radius: number
  isChosen: boolean
  onPress: () => void
}

function Corner({radius, isChosen, onPress}: CornerProps) {
  const {t, i18n} = useLingui()
  // The preview is smaller than the area that takes the press, 36 against 48, and its radius is
  // drawn at three quarters. A radius of 12 is drawn as 9, and 24 as 18, which is half of 36 and
  // so gives a full circle.
  const {atoms, palette} = useTheme()
  const shown = i18n.number(radius)
  return (
    <Pressable
      testID={`corner-${radius}`}
      role="button"
      accessibilityLabel={radius ? t`Rounded by ${shown} points` : t`Sharp corners`}
      aria-selected={isChosen}
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        {width: 48, height: 48},
        pressed && {opacity: 0.6},
      ]}
    >
      <View
        style={{
          width: 36,
          height: 36,
          borderRadius: (radius * 3) / 4,
          borderWidth: isChosen ? 3 : 1.5,
          borderColor: isChosen ? palette.primary_500 : atoms.border_contrast_high.borderColor,
        }}
      />
    </Pressable>
  )
}

/*
 * Draws the colours of the look form, one folding row for each. It keeps no state: values come
 * from form, edits go out through change, and the parent holds which row is open and which colour
 * was refused. The parent needs both, because a save that is refused has to open the row in
 * question. Within a row, the swatches and the code field write to the same key, so picking a
 * swatch also changes the code that is shown.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {HFInputRow, useFormColors} from '@/components/web-store/builder/form'
import {Swatches} from '@/components/web-store/Swatches'
import type {GroupProps} from './LookForm'
import {COLOR_FIELDS, COLORS, type ColorField, cleanColor} from './look-form'
import {Card, Row, SectionTitle} from './pieces'

interface Props extends GroupProps {
  /** The one that is being chosen. */
  open?: ColorField
  /**
   * Called without a name to fold up the row that is open.
   */
  setOpen: (name?: ColorField) => void
  /** It was typed by half, and could not be saved. */
  wrong?: ColorField
}

/**
 * The message for wrong is drawn inside the open row. Setting wrong alone would therefore show
 * nothing: LookForm sets open to the same colour when it refuses a save.
 */
export function Colors({form, change, open, setOpen, wrong}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const colors = useFormColors()
  // Typed as a Record over ColorField, so a colour added to that type does not compile until it
  // has a label here.
  const labels: Record<ColorField, string> = {
    accentColor: t`Accent`,
    primaryColor: t({message: 'Buttons', context: 'Their colour'}),
    backgroundColor: t({message: 'Background', context: 'Its colour'}),
    textColor: t({message: 'Text', context: 'Its colour'}),
  }
  return (
    <View>
      <SectionTitle>{t`Colours`}</SectionTitle>
      <Card border={colors.border}>
        {COLOR_FIELDS.map(name => {
          // A colour that is not set has no dot in its row. The capitals are for the row alone;
          // the swatches and the code field get the value as the form holds it.
          const value = form[name] ?? ''
          // A press on the open row sends undefined and folds it. A press on another row moves the
          // opening there, as open holds a single name.
          const isOpen = open === name
          return (
            <Row
              key={name}
              testID={`color-${name}`}
              label={labels[name]}
              value={value.toUpperCase()}
              mark={!!value && <Dot color={value} />}
              border={colors.border}
              chevron
              isOpen={isOpen}
              isLast={name === COLOR_FIELDS.at(-1)}
              onPress={() => setOpen(isOpen ? undefined : name)}
            >
              {isOpen && (
                <>
                  <View style={[a.px_lg, a.pb_sm]}>
                    <Swatches
                      colors={COLORS}
                      value={value}
                      onPick={color => change({[name]: color})}
                    />
                  </View>
                  <HFInputRow
                    testID="colorCode"
                    label={t`Colour code`}
                    placeholder="#0285FE"
                    isLatin
                    value={value}
                    colors={colors}
                    onChangeText={typed => change({[name]: cleanColor(typed)})}
                  />
                  {wrong === name && (
                    <Text
                      accessibilityLiveRegion="polite"
                      style={[a.text_sm, a.px_lg, a.pb_md, {color: palette.negative_600}]}
                    >
                      {t`A colour code has three or six digits, such as #0285FE.`}
                    </Text>
                  )}
                </>
              )}
            </Row>
          )
        })}
      </Card>
      <Text style={[a.text_sm, a.leading_snug, a.px_xs, a.pt_sm, atoms.text_contrast_medium]}>
        {t`A colour that you leave empty stays as it is.`}
      </Text>
    </View>
  )
}

/**
 * The border keeps the dot visible when its colour is close to that of the card.
 */
const Dot = ({color}: {color: string}) => (
  <View
    style={[
      a.rounded_full,
      a.border,
      useTheme().atoms.border_contrast_low,
      {width: 22, height: 22, backgroundColor: color},
    ]}
  />
)

/*
 * Asks for taste, colour and an optional wish before a build. The answers live in the shared
 * `choices` store and not in this component, so the build screen reads the same values when
 * "Build" is pressed, and they are still there when somebody comes back to choose again. Each
 * control writes its own part through `change`, and the views follow from the store.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords, useRow} from '@/components/kit/row'
import {SectionTitle} from '@/components/kit/SectionTitle'
import {RADIUS} from '@/components/kit/tokens'
import * as Layout from '@/components/Layout'
import {Foot} from '@/components/orders/checkout/Foot'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {LookTile} from '@/components/web-store/builder/LookTile'
import {Swatches} from '@/components/web-store/Swatches'
import {LONGEST_WISHES} from '@/lib/web-store/limits'
import {colorOfHue, HUES} from '@/lib/web-store/settings/choices'
import {useHaptics} from '@/state/preferences/useHaptics'
import {type Choices, choices, TASTES, type Taste, tasteLook} from './choices'

interface Props {
  /**
   * The last build failed. The message stands above the button, and the choices stay filled in for
   * another try.
   */
  hasFailed: boolean
  onBuild: () => void
}

/**
 * Merges one part into the latest choices and leaves the rest alone: `change({taste: 'bold'})`
 * keeps the hue and the wish. It stands outside the components because both `Setup` and
 * `TasteCard` use it.
 */
const change = (part: Partial<Choices>) => choices.set(now => ({...now, ...part}))

/** The few questions before the assistant begins. */
export function Setup({hasFailed, onBuild}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const playHaptic = useHaptics()
  const {taste, hue, instruction} = choices.useValue()
  return (
    <>
      <Layout.KeyboardAwareContent
        style={a.flex_1}
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_2xl, {paddingBottom: 32}]}
      >
        <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
          {t`The assistant builds it from your products, your words and these choices. You can change everything afterwards.`}
        </Text>
        <View style={a.gap_md}>
          <Title text={t`What is your taste?`} />
          <View style={[row, a.flex_wrap, {gap: 12}]}>
            {TASTES.map(one => (
              <TasteCard key={one} taste={one} hue={hue} isChosen={one === taste} />
            ))}
          </View>
        </View>
        <View style={a.gap_xs}>
          <Title text={t`Which colour is yours?`} />
          <Swatches
            colors={HUES.map(colorOfHue)}
            value={colorOfHue(hue)}
            onPick={color => {
              playHaptic('Light')
              // `Swatches` deals in colours, but the store keeps the hue. The way back is a search
              // for the hue that gives the same colour, so the swatches and this line must both
              // use `colorOfHue`. Picking the third swatch finds the third entry of `HUES`,
              // provided no earlier hue gives the same colour.
              change({hue: HUES.find(one => colorOfHue(one) === color)})
            }}
          />
        </View>
        <Field
          testID="buildInstruction"
          label={t`Anything else? (optional)`}
          placeholder={t`Show the bowls first, and say that I deliver in Rabat`}
          multiline
          maxLength={LONGEST_WISHES}
          value={instruction}
          onChangeText={text => change({instruction: text})}
          style={{minHeight: 88}}
        />
      </Layout.KeyboardAwareContent>
      <Foot>
        <FormError
          error={hasFailed ? t`Your web store could not be built. Please try again.` : undefined}
        />
        <SendButton testID="buildStore" label={t`Build`} onPress={onBuild} />
      </Foot>
    </>
  )
}

const Title = ({text}: {text: string}) => <SectionTitle>{text}</SectionTitle>

/**
 * One taste with a small picture of it. The picture is made from the taste and the chosen hue
 * together, so picking another colour repaints all the cards.
 */
function TasteCard({taste, hue, isChosen}: {taste: Taste; hue: number; isChosen: boolean}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {listed, alignStart} = useReading()
  const room = useRoomForWords()
  const playHaptic = useHaptics()
  // Builds the words for every taste and takes the pair that belongs to this one. The context
  // keeps these short names apart from the same words used elsewhere, where a translation may
  // differ.
  const [name, note] = {
    calm: [t({message: 'Calm', context: 'A taste'}), t`Plenty of space, soft colours`],
    bold: [t({message: 'Bold', context: 'A taste'}), t`Dark, with strong words`],
    classic: [t({message: 'Classic', context: 'A taste'}), t`Like a printed page`],
    playful: [t({message: 'Playful', context: 'A taste'}), t`Round and colourful`],
  }[taste]
  // The border is 2 wide on each card and merely transparent when not chosen, so choosing one
  // doesn't shift the layout. Cards start from a width of 140, grow to fill their line and wrap
  // when there is no room. `room?.words` comes after those sizes and can therefore override them.
  return (
    <Pressable
      testID={`taste-${taste}`}
      role="button"
      accessibilityLabel={listed([name, note])}
      aria-selected={isChosen}
      onPress={() => {
        playHaptic('Light')
        change({taste})
      }}
      style={({pressed}) => [
        alignStart,
        a.gap_sm,
        a.p_md,
        a.curve_continuous,
        atoms.bg_contrast_25,
        {flexGrow: 1, flexBasis: 140, borderRadius: RADIUS.surface, borderWidth: 2},
        room?.words,
        {borderColor: isChosen ? palette.primary_500 : 'transparent'},
        pressed && {opacity: 0.7},
      ]}
    >
      <LookTile settings={tasteLook(taste, hue)} />
      <View style={a.gap_2xs}>
        <Text style={[a.text_md, a.font_semi_bold]}>{name}</Text>
        <Text style={[a.text_xs, a.leading_snug, atoms.text_contrast_medium]}>{note}</Text>
      </View>
    </Pressable>
  )
}

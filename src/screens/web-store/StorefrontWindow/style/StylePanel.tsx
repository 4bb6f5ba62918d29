import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useRef, useState} from 'react'
import {ScrollView, View} from 'react-native'
import {afterFrame} from '@/base/after-frame'
import {useOnce} from '@/base/useOnce'
import type {BackdropProps} from '@/components/BottomSheet/BottomSheet'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {SheetShade} from '@/components/Dialog/SheetShade'
import {FormError} from '@/components/forms/FormError'
import {Still} from '@/components/forms/Still'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Pill} from '@/components/studio-kit/pills'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {Swatches} from '@/components/web-store/Swatches'
import type {Wire} from '@/lib/api/mirvak/wire'
import type {Theme} from '@/lib/web-store/api/themes'
import {FONT_PAIRS} from '@/lib/web-store/look/fonts'
import {withBothSpellings} from '@/lib/web-store/look/spellings'
import {type PreviewMessage, previewMessage} from '@/lib/web-store/look/vars'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useTellFailure} from '@/state/shell/tell-failure'
import {useSaveSettings} from '@/state/web-store/queries/themes'
import {ACCENTS, chosenOfStyle, RADII, type Style, styleOf, varsOfStyle} from './choices'

interface Props {
  control: Dialog.DialogControl
  theme: Theme | undefined
  /** Shows a choice on the store's page at once. */
  inject: (message: PreviewMessage) => void
  onSaved: () => void
  /** Hears how much of the window it covers. */
  onCover?: (height: number) => void
  onClose?: () => void
}

/** Colour, letters and corners of a store. Each choice shows at once on the page above. */
export function StylePanel({onClose, onCover, ...props}: Props) {
  const {t} = useLingui()
  const {control, theme} = props
  const {isBusy, once} = useOnce()
  return (
    <Dialog.Outer
      control={control}
      testID="stylePanel"
      onClose={onClose}
      nativeOptions={{preventExpansion: true, preventDismiss: isBusy, Backdrop: NoShade}}
    >
      <Dialog.Handle />
      <Dialog.ScrollableInner
        label={t`Style of the shop`}
        contentContainerStyle={a.pt_2xl}
        onContentSizeChange={(_, height) => onCover?.(height)}
      >
        {theme && (
          <PanelBody
            key={theme.updatedAt ?? theme.id}
            {...props}
            theme={theme}
            isBusy={isBusy}
            once={once}
          />
        )}
      </Dialog.ScrollableInner>
      <Dialog.Close />
    </Dialog.Outer>
  )
}

/** The page stays as it is: one looks at it while choosing. */
const NoShade = (props: BackdropProps) => <SheetShade {...props} depth={0.01} />

type BodyProps = Props & {theme: Theme} & ReturnType<typeof useOnce>

export function PanelBody({theme, inject, onSaved, isBusy, once}: BodyProps) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const playHaptic = useHaptics()
  const {close} = Dialog.useDialogContext()
  const saveSettings = useSaveSettings()
  const [style, setStyle] = useState(() => styleOf(theme.globalSettings))
  const chosen = useRef(style)
  const [isTried, setTried] = useState(false)
  const [error, setError] = useState<string>()
  const {fail} = useTellFailure(setError)

  const pick = (choice: Partial<Style>) => {
    chosen.current = {...chosen.current, ...choice}
    inject(previewMessage(varsOfStyle(chosen.current)))
    playHaptic('Light')
    // The page is what one looks at: it has the next frame for itself.
    afterFrame(() => {
      setStyle(chosen.current)
      setTried(true)
    })
  }
  const save = () =>
    once(async () => {
      setError(undefined)
      try {
        const change = (settings: Wire) =>
          withBothSpellings(settings, chosenOfStyle(chosen.current))
        await saveSettings({theme, change})
        playHaptic('Medium')
        onSaved()
        close()
      } catch (failure) {
        fail(failure)
      }
    })

  return (
    <View style={a.gap_md}>
      <View style={[row, a.align_center, a.justify_between]}>
        <Text accessibilityRole="header" style={[a.text_xl, a.font_bold]}>
          {t`Style`}
        </Text>
        <Button
          testID="saveStyle"
          label={t`Save`}
          size="small"
          color="primary"
          aria-busy={isBusy}
          disabled={!isTried || isBusy}
          onPress={save}
        >
          {isBusy ? <Loader size="sm" /> : <ButtonText>{t`Save`}</ButtonText>}
        </Button>
      </View>
      <FormError error={error} />
      <Still isOn={isBusy} style={a.gap_md}>
        <Group label={t`Colour`}>
          <Swatches colors={ACCENTS} value={style.accent} onPick={accent => pick({accent})} />
        </Group>
        <Group label={t`Letters`}>
          {FONT_PAIRS.map(({key, name}) => (
            <Pill
              key={key}
              testID={`pair-${key}`}
              label={i18n._(name)}
              selected={key === style.pair}
              onPress={() => pick({pair: key})}
            />
          ))}
        </Group>
        <Group label={t`Corners`}>
          {RADII.map(radius => (
            <Pill
              key={radius}
              testID={`radius-${radius}`}
              label={i18n.number(radius)}
              selected={radius === style.radius}
              onPress={() => pick({radius})}
            />
          ))}
        </Group>
      </Still>
    </View>
  )
}

const EDGE_TO_EDGE = {marginHorizontal: -a.px_xl.paddingLeft}

/** Choices in one line, so that as much as can be of the page stays in sight. */
function Group({label, children}: {label: string; children: ReactNode}) {
  // What scrolls sideways is mirrored as a whole, and what lies in it back.
  const {row, mirror} = useReading()
  return (
    <View role="group" accessibilityLabel={label} style={a.gap_xs}>
      <PanelLabel text={label} />
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        style={[EDGE_TO_EDGE, mirror]}
        contentContainerStyle={a.px_xl}
      >
        <View style={[row, a.gap_sm, {paddingVertical: 4}, mirror]}>{children}</View>
      </ScrollView>
    </View>
  )
}

export function PanelLabel({text}: {text: string}) {
  const {text_contrast_medium} = useTheme().atoms
  const {textStart} = useReading()
  return (
    <Text
      accessibilityRole="header"
      style={[a.text_sm, a.font_semi_bold, text_contrast_medium, textStart]}
    >
      {text}
    </Text>
  )
}

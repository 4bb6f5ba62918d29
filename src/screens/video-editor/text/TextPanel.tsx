/*
 * Edits the draft of a text: a field for the words, a row of tabs, and the page of the chosen tab.
 * Words and style are held in local state for the controls and written to the store's draft at
 * each change, which is what the picture follows. The position goes the other way: it is read from
 * the store before each write, because it can change there while the panel is open. Done and the
 * back button both end in handleDone, which hands the result to finishText.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type ComponentType, useState} from 'react'
import {Keyboard, Pressable, StyleSheet, TextInput, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {readingOf, useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {startsRightToLeft} from '@/components/RichText/direction'
import {atoms as a, resolveTextStyle, useAlf} from '@/components/theme'
import type {EditorTextStyle} from '@/lib/video-editor/composition'
import {C, S, TYPE} from '@/lib/video-editor/constants'
import {DEFAULT_TEXT_STYLE} from '@/lib/video-editor/new-clips'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useBackButton} from '@/state/shell/layers'
import {finishText, getEditorState, setDraftText} from '@/state/video-editor/store'
import {BoldIcon, TextToolIcon} from '../frame/icons'
import {ToolText} from '../ToolText'
import {AlignCenterIcon, SpinIcon} from './icons'
import {AlignmentPage, AnimationPage, ColorPage, FontPage, type PageProps, StylePage} from './pages'
import {ToolTab} from './ToolTab'

type PageId = 'font' | 'color' | 'style' | 'alignment' | 'animation'

/**
 * The tabs stand in this order. Colour has no Icon because its tab shows the current colour as a
 * dot instead.
 */
const PAGES: {
  id: PageId
  caption: MessageDescriptor
  Icon?: IconComponent
  Page: ComponentType<PageProps>
}[] = [
  {id: 'font', caption: msg`Font`, Icon: TextToolIcon, Page: FontPage},
  {id: 'color', caption: msg`Colour`, Page: ColorPage},
  {id: 'style', caption: msg`Style`, Icon: BoldIcon, Page: StylePage},
  {id: 'alignment', caption: msg`Align`, Icon: AlignCenterIcon, Page: AlignmentPage},
  {id: 'animation', caption: msg`Motion`, Icon: SpinIcon, Page: AnimationPage},
]

/** Writes a text onto the picture, which shows it as it is typed. */
export function TextPanel({isInFront}: {isInFront?: boolean}) {
  const {t} = useLingui()
  const haptics = useHaptics()
  const {fonts} = useAlf()
  const reading = useReading()
  const {row} = reading
  // A text that is written anew opens as it stands.
  const [text, setText] = useState(() => getEditorState().draftText ?? '')
  // Read once, when the panel mounts. Later changes to the store's draft don't reach this copy, so
  // its position may be out of date and must not be written without placed.
  const [style, setStyle] = useState(() => getEditorState().draftTextStyle ?? DEFAULT_TEXT_STYLE)
  const [pageId, setPageId] = useState<PageId>('font')
  // It runs as what is written runs, whatever the app's language.
  const {typed, rtl} = text.trim() ? readingOf(startsRightToLeft(text)) : reading
  // The assertion holds only while each PageId has its entry in PAGES.
  const {Page} = PAGES.find(({id}) => id === pageId)!

  /** Where the draft was moved to on the picture, it stays. */
  const placed = (wanted: EditorTextStyle): EditorTextStyle => {
    // If the text was dragged from x 10 to x 70 after the panel opened, wanted still says 10 and
    // the store says 70, so 70 is kept. Without this the next keystroke would put the text back.
    // With no draft style in the store, the position of wanted is used.
    const {positionX, positionY} = getEditorState().draftTextStyle ?? wanted
    return {...wanted, positionX, positionY}
  }
  const write = (next: string) => {
    setText(next)
    setDraftText(next, placed(style))
  }
  const update = (patch: Partial<EditorTextStyle>) => {
    // Built once and given to both places, since style keeps its old value until the next render.
    const next = {...style, ...patch}
    setStyle(next)
    setDraftText(text, placed(next))
  }
  const handleDone = () => {
    Keyboard.dismiss()
    // Trimmed only here, so that a space at the end isn't taken away during typing. Blank text
    // becomes an empty string, which still goes to finishText but gives no haptic.
    const words = text.trim()
    if (words) haptics('Medium')
    finishText(words, placed(style))
  }
  // What was typed is not lost.
  useBackButton(handleDone, isInFront)

  return (
    <View style={styles.panel}>
      <View style={[row, styles.top]}>
        <TextInput
          autoFocus
          multiline
          maxFontSizeMultiplier={MOST_SCALE}
          accessibilityLabel={t`Text`}
          placeholder={t`Write something`}
          placeholderTextColor={C.textTertiary}
          selectionColor={C.accentBlue}
          keyboardAppearance="dark"
          value={text}
          onChangeText={write}
          style={[
            styles.field,
            resolveTextStyle({fontSize: 16, lineHeight: 22}, fonts, rtl),
            typed,
          ]}
        />
        <Pressable
          role="button"
          accessibilityLabel={t`Done`}
          hitSlop={4}
          onPress={handleDone}
          style={({pressed}) => [styles.done, pressed && {opacity: 0.8}]}
        >
          <ToolText style={[TYPE.panelAction, {color: '#FFFFFF'}]}>{t`Done`}</ToolText>
        </Pressable>
      </View>
      <View style={[row, {paddingHorizontal: S.sm}]}>
        {PAGES.map(({id, caption, Icon}) => (
          <ToolTab
            key={id}
            Icon={Icon}
            caption={t(caption)}
            isActive={id === pageId}
            colorDot={id === 'color' ? style.color : undefined}
            onPress={() => {
              haptics('Light')
              setPageId(id)
            }}
          />
        ))}
      </View>
      <View style={styles.page}>
        <Page style={style} update={update} />
      </View>
    </View>
  )
}

/**
 * With a line height of 22 and 9 of padding above and below, one line makes the field 40 high and
 * three make it 84, its limit. The fixed height of the page keeps the panel from jumping between
 * tabs.
 */
const styles = StyleSheet.create({
  panel: {paddingTop: S.sm},
  top: {...a.align_end, gap: S.sm, paddingHorizontal: S.lg, paddingBottom: S.xs},
  field: {
    ...a.flex_1,
    minHeight: 40,
    maxHeight: 84,
    borderRadius: 20,
    backgroundColor: C.bgElevated,
    paddingHorizontal: S.lg,
    paddingVertical: 9,
    color: C.textPrimary,
  },
  done: {
    ...a.align_center,
    ...a.justify_center,
    // White stands on this blue.
    height: 40,
    borderRadius: 20,
    paddingHorizontal: S.lg,
    backgroundColor: '#006FD6',
  },
  page: {height: 96, ...a.justify_center},
})

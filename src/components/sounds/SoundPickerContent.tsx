/*
 * Draws the sound picker: a search field, two tabs and a list whose rows play or take a sound.
 * Text in the field hides the tabs and goes to the trending query as a search; with the field
 * blank, the chosen tab picks between trending and saved sounds. Both sources end in one list
 * component, which shows loading rows, a failure with a retry, or the sounds. The button of a row
 * calls back up to a single function that stops the preview, hands the sound over and then closes
 * the picker.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonText, InSurface} from '@/components/Button/Button'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import {useReading} from '@/components/kit/reading'
import {Error as LoadError} from '@/components/List/Error'
import {SHEET, useSheetGrow, useSheetHead} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {ListBody} from '@/components/scroll-body/ListBody'
import {clockAt} from '@/components/spine/position'
import {Field as SearchField} from '@/components/studio-kit/Field'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useDebouncedValue} from '@/lib/async/slow-values'
import {cleanError} from '@/lib/errors/texts'
import {soundAddress} from '@/lib/player/sound-address'
import type {SoundRecord} from '@/lib/sounds/api/sounds'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {stopSoundPreview, usePreviewEndsHere} from '@/state/sounds/preview'
import {useSavedSoundsQuery, useTrendingSoundsQuery} from '@/state/sounds/queries/sounds'
import {SoundArt} from './SoundArt'

/** A sound that can be heard: it has an address. */
export type ChosenSound = SoundRecord & {audioUrl: string}

export interface SoundPickerProps {
  /**
   * Called after a sound is taken as well, so a caller can't read it as a cancel.
   */
  onClose: () => void
  onSelectSound: (sound: ChosenSound) => void
  /** Begins with the search. */
  initialSearchMode?: boolean
}

/**
 * How long the typed text must rest before it is searched for, so that a query isn't sent for each
 * letter.
 */
const SETTLES_MS = 300

/** What people listen to, and one's own saved sounds. A press on the picture plays one, its button takes it. */
export function SoundPickerContent(props: SoundPickerProps) {
  const {onClose, onSelectSound, initialSearchMode = false} = props
  const {t} = useLingui()
  const {grow} = useSheetGrow()
  const [tab, setTab] = useState<'trending' | 'saved'>('trending')
  const [typed, setTyped] = useState('')
  // Trimmed before it is delayed: a blank typed after "oud" leaves the same string, so no new
  // search starts.
  const wanted = useDebouncedValue(typed.trim(), SETTLES_MS)
  // The context keeps this "Saved" apart from others in the catalogue, so that it can be
  // translated on its own.
  const saved = t({message: 'Saved', context: 'sounds'})
  useSheetHead(t`Sounds`)
  useEffect(grow, [grow])
  usePreviewEndsHere()

  const take = (sound: ChosenSound) => {
    stopSoundPreview()
    onSelectSound(sound)
    onClose()
  }
  return (
    <View style={[a.flex_1, {paddingTop: SHEET.HEAD_H}]}>
      <View style={[a.gap_md, styles.top]}>
        {/* A field is sunk into the sheet. */}
        <InSurface value={false}>
          <SearchField
            kind="search"
            autoFocus={initialSearchMode}
            label={t`Search sounds`}
            value={typed}
            onChangeText={setTyped}
          />
        </InSurface>
        {!typed.trim() && (
          <SegmentedControl.Root
            label={t`Sounds`}
            type="tabs"
            size="small"
            value={tab}
            onChange={setTab}
          >
            <SegmentedControl.Item value="trending" label={t`Trending`}>
              <SegmentedControl.ItemText>{t`Trending`}</SegmentedControl.ItemText>
            </SegmentedControl.Item>
            <SegmentedControl.Item value="saved" label={saved}>
              <SegmentedControl.ItemText>{saved}</SegmentedControl.ItemText>
            </SegmentedControl.Item>
          </SegmentedControl.Root>
        )}
      </View>
      {tab === 'saved' && !typed.trim() ? (
        <SavedSounds onTake={take} />
      ) : (
        <FoundSounds text={typed.trim() && wanted} onTake={take} />
      )}
    </View>
  )
}

type Take = (sound: ChosenSound) => void

/**
 * `text` is empty as soon as the field is, without the delay, so clearing the field brings
 * trending back at once. In the other direction the delay holds: just after the first letters are
 * typed it is still empty, and the trending list stays until they settle.
 */
function FoundSounds({text, onTake}: {text: string; onTake: Take}) {
  const {t} = useLingui()
  const empty = text ? t`No sound matches.` : t`No sounds yet.`
  return <Sounds query={useTrendingSoundsQuery(text)} empty={empty} onTake={onTake} />
}

/**
 * A component of its own, so that the saved query is only asked for from here while its tab is
 * shown and nothing is typed.
 */
function SavedSounds({onTake}: {onTake: Take}) {
  const {t} = useLingui()
  const empty = t`Sounds that you save will appear here.`
  return <Sounds query={useSavedSoundsQuery()} empty={empty} onTake={onTake} />
}

interface SoundsProps {
  query: ReturnType<typeof useSavedSoundsQuery>
  empty: string
  onTake: Take
}

function Sounds({query, empty, onTake}: SoundsProps) {
  const {data, error, isFetching, refetch} = query
  const {bottom} = useSafeAreaInsets()
  // Data goes before the error: a refetch that fails leaves the sounds already loaded on the
  // screen. Without data, a retry sets `isFetching`, which swaps the error for the loading rows
  // until it ends.
  if (!data) {
    return error && !isFetching ? (
      <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
    ) : (
      <View style={{paddingHorizontal: SHEET.SIDE}}>
        <Loading rows={7} leading="thumb" subtitle />
      </View>
    )
  }
  return (
    <ListBody
      data={data.sounds.flatMap(sound => {
        // A sound without an address can't be played or recorded to, so it gets no row. The empty
        // sentence therefore also appears when sounds came back but none of them has an address.
        const audioUrl = soundAddress(sound)
        return audioUrl ? [{...sound, audioUrl}] : []
      })}
      keyExtractor={({id}) => id}
      keyboardDismissMode="on-drag"
      contentContainerStyle={{paddingBottom: bottom + 24}}
      ListEmptyComponent={<Empty sentence={empty} />}
      renderItem={({item}) => <SoundRow sound={item} onTake={onTake} />}
    />
  )
}

interface RowProps {
  sound: ChosenSound
  onTake: Take
  playsOnce?: boolean
}

export function SoundRow({sound, onTake, playsOnce}: RowProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, inLine} = useReading()
  const {title, authorDisplayName, authorHandle, durationMs = 0, thumbnailUrl} = sound
  const name = title || t`Original sound`
  // The clock at fraction 1 is the whole length: 75400 ms are 75.4 seconds, cut down to "1:15". A
  // missing or zero duration gives no clock at all rather than "0:00".
  const length = durationMs > 0 ? clockAt(1, durationMs / 1000) : undefined
  return (
    <View testID="sound" style={[row, a.align_center, a.gap_md, styles.row]}>
      <SoundArt sound={sound} picture={thumbnailUrl} size={52} playsOnce={playsOnce} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
          {name}
        </Text>
        <Text emoji numberOfLines={1} style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
          {inLine(authorDisplayName || authorHandle, length)}
        </Text>
      </View>
      <Button label={t`Use ${name}`} color="secondary" size="small" onPress={() => onTake(sound)}>
        <ButtonText>{t`Use`}</ButtonText>
      </Button>
    </View>
  )
}

const styles = StyleSheet.create({
  top: {paddingHorizontal: SHEET.SIDE, paddingBottom: 8},
  row: {paddingHorizontal: SHEET.SIDE, paddingVertical: 8},
})

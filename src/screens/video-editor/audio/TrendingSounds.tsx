/*
 * Lists the sounds the trending query returns and adds the picked one to the edited video. Until
 * there is data, a box of the same height holds a loader, or the error with a retry. Once data is
 * there, sounds without a usable address are dropped before the rows are drawn. Two effects tie
 * the store's isPlaying to the sound preview, so starting one ends the other, and taking a sound
 * ends the preview before addSound is called.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Loader} from '@/components/Loader/Loader'
import {type ChosenSound, SoundRow} from '@/components/sounds/SoundPickerContent'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {soundAddress} from '@/lib/player/sound-address'
import {C, S, TYPE} from '@/lib/video-editor/constants'
import {stopSoundPreview, useIsSoundPreviewed, usePreviewEndsHere} from '@/state/sounds/preview'
import {useTrendingSoundsQuery} from '@/state/sounds/queries/sounds'
import {addSound} from '@/state/video-editor/add-sound'
import {setPlaying, useEditorStore} from '@/state/video-editor/store'
import {useIsShortPhone} from '../frame/short-phone'

/** What others listen to. Each can be heard before it is taken. */
export function TrendingSounds() {
  const {t} = useLingui()
  const {data, error, isFetching, refetch} = useTrendingSoundsQuery()
  const isPlaying = useEditorStore(state => state.isPlaying)
  const isPreviewed = useIsSoundPreviewed()
  usePreviewEndsHere()
  const height = useIsShortPhone() ? SHORT : HEIGHT
  // Either the video is heard or the sound, whichever was started last.
  useEffect(() => {
    if (isPlaying) stopSoundPreview()
  }, [isPlaying])
  // The two effects cannot chase each other: each acts on true alone, and what it triggers is a
  // change to false.
  useEffect(() => {
    if (isPreviewed) setPlaying(false)
  }, [isPreviewed])

  const take = (sound: ChosenSound) => {
    stopSoundPreview()
    const {audioUrl, title, durationMs} = sound
    // An empty title also takes the translated fallback, since || is used and not ??.
    void addSound(audioUrl, title || t`Original sound`, durationMs)
  }
  // Data is looked at before the error, so a list that is there stays visible even when error is
  // set. During a retry isFetching hides the old error and the loader shows.
  if (!data) {
    return (
      <View style={[styles.place, {height}]}>
        {error && !isFetching ? (
          <>
            <Text style={[TYPE.panelBody, a.text_center, {color: C.textSecondary}]}>
              {cleanError(error)}
            </Text>
            <Button
              label={t`Try again`}
              color="secondary"
              size="small"
              onPress={() => void refetch()}
            >
              <ButtonText>{t`Try again`}</ButtonText>
            </Button>
          </>
        ) : (
          <Loader size="md" />
        )}
      </View>
    )
  }
  // Filters and maps in one pass: an empty array drops the sound, and the kept ones carry an
  // audioUrl that is known to be set.
  const sounds = data.sounds.flatMap(sound => {
    const audioUrl = soundAddress(sound)
    return audioUrl ? [{...sound, audioUrl}] : []
  })
  if (!sounds.length) {
    return (
      <View style={[styles.place, {height}]}>
        <Text style={[TYPE.panelBody, {color: C.textTertiary}]}>{t`No sounds yet.`}</Text>
      </View>
    )
  }
  return (
    <ScrollView style={{height, flexGrow: 0}}>
      {sounds.map(sound => (
        <SoundRow key={sound.id} sound={sound} onTake={take} playsOnce />
      ))}
    </ScrollView>
  )
}

const HEIGHT = 172
const SHORT = 112

const styles = StyleSheet.create({
  place: {...a.align_center, ...a.justify_center, gap: S.md, padding: S.lg},
})

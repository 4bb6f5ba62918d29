/*
 * Lists sounds from one of two queries: the search when `countsAsSearch` accepts the words, else
 * the trending sounds. The data and the error of the chosen query decide between failure, loading,
 * empty and list, while loading further pages hangs on the search alone. In a row the art stands
 * outside the pressable, so only the text beside it leads to `onSoundPress`.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useContext, useEffect} from 'react'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {List} from '@/components/List/List'
import {NextPage} from '@/components/List/NextPage'
import {EmbeddedInsetContext} from '@/components/search/inset'
import {Divider, EmptyState, FailedState, LoadingState} from '@/components/search/states'
import {SoundArt} from '@/components/sounds/SoundArt'
import {clockAt} from '@/components/spine/position'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {SoundRecord} from '@/lib/sounds/api/sounds'
import {countsAsSearch} from '@/lib/strings/limits'
import {useLoadOn} from '@/state/queries/useLoadOn'
import {useMirvakSearchSounds} from '@/state/search/queries/own'
import {stopSoundPreview, usePreviewEndsHere} from '@/state/sounds/preview'
import {useTrendingSoundsQuery} from '@/state/sounds/queries/sounds'
import {LIST_END} from './LiveTabPage'

interface Props {
  query: string
  active: boolean
  onSoundPress: (sound: SoundRecord) => void
}

/** Sounds to film with: those that fit the words, or those that many use now. */
export function SoundsTabPage({query, active, onSoundPress}: Props) {
  const {t} = useLingui()
  const inset = useContext(EmbeddedInsetContext)
  usePreviewEndsHere()
  // The stopper is returned as the cleanup, so it runs when `active` turns false or when the page
  // unmounts while active. An inactive page registers nothing here and so cannot stop a preview on
  // its way out.
  useEffect(() => (active ? stopSoundPreview : undefined), [active])
  const isSearch = countsAsSearch(query)
  // Both queries are hooks and have to be called on every render, whichever of them is shown; the
  // choice is made on their results.
  const search = useMirvakSearchSounds(query, active)
  const trending = useTrendingSoundsQuery()
  const {data, isError, refetch} = isSearch ? search : trending
  const found = search.data?.pages.flatMap(({sounds = []}) => sounds) ?? []
  const sounds: SoundRecord[] = isSearch ? found : (trending.data?.sounds ?? [])
  // The counts come from `found` and not from `sounds`, as the trending sounds have no pages here.
  // An inactive tab is passed on as busy.
  const {more} = useLoadOn({
    count: found.length,
    enough: 1,
    pageCount: search.data?.pages.length ?? 0,
    isBusy: !active,
    query: search,
  })

  // Only when there is nothing to show: if a later page or a refetch fails, the sounds that are
  // already there stay in the list.
  if (isError && !data) return <FailedState onRetry={refetch} />
  if (!data) return <LoadingState />
  if (!sounds.length) {
    return <EmptyState message={isSearch ? t`No sounds found for “${query}”` : t`No sounds yet.`} />
  }
  return (
    <List
      data={sounds}
      keyExtractor={({id}) => id}
      keyboardShouldPersistTaps="handled"
      renderItem={({item}) => (
        <>
          <SoundSearchCard sound={item} onPress={() => onSoundPress(item)} />
          <Divider />
        </>
      )}
      onEndReachedThreshold={0.5}
      onEndReached={more}
      contentContainerStyle={{paddingBottom: Math.max(inset, LIST_END)}}
      ListFooterComponent={isSearch ? <NextPage query={search} /> : null}
    />
  )
}

function SoundSearchCard({sound, onPress}: {sound: SoundRecord; onPress: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, listed} = useReading()
  const {authorDisplayName, authorHandle, durationMs, usageCount = 0, thumbnailUrl} = sound
  // `||` and not `??`, so an empty title gets the substitute as well.
  const title = sound.title || t`Untitled sound`
  // Entries can be falsy: a missing duration gives `undefined` and 0 uses give `false`. The
  // visible line filters these out, so a sound of 12000 ms without uses shows its author and the
  // clock for 12 seconds, with no stray separator. `listed` gets the array unfiltered.
  const details = [
    authorDisplayName || authorHandle,
    durationMs && clockAt(1, durationMs / 1000),
    usageCount > 0 && t`${plural(usageCount, {one: 'Used # time', other: 'Used # times'})}`,
  ]
  return (
    <View style={[row, a.align_center, a.gap_md, a.px_lg, a.py_sm]}>
      <SoundArt sound={sound} picture={thumbnailUrl} size={52} playsOnce />
      <Pressable
        testID="searchSoundRow"
        accessibilityRole="button"
        accessibilityLabel={listed([title, ...details])}
        accessibilityHint={t`Opens the camera with this sound`}
        onPress={onPress}
        style={({pressed}) => [a.flex_1, a.gap_2xs, a.py_sm, pressed && {opacity: 0.6}]}
      >
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
          {title}
        </Text>
        <Text emoji numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
          {details.filter(Boolean).join(' · ')}
        </Text>
      </Pressable>
    </View>
  )
}

import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {View} from 'react-native'
import {eachOnce} from '@/base/each-once'
import {List, type ListRef} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {NextPage} from '@/components/List/NextPage'
import {usePull} from '@/components/List/usePull'
import {Chip} from '@/components/library/listen/Chip'
import {Quiet} from '@/components/library/listen/Quiet'
import {useFirstTrack} from '@/components/library/useDocumentVoice'
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Loading} from '@/components/studio-kit/Loading'
import type {LibraryDocument} from '@/lib/library/api/types'
import {SPACE} from '@/lib/library/look'
import type {RoomPageProps} from '@/screens/home/pages'
import {useLibraryDocumentsQuery, useLibraryFeaturedQuery} from '@/state/library/queries/documents'
import {setPlayQueue} from '@/state/player/queue'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {VoiceRow} from './VoiceRow'

/** Home's room for listening: every text that has a voice. */
export default function ListenRoom({active, headerHeight}: RoomPageProps) {
  const {t} = useLingui()
  const isInFront = useIsInFront() && active
  const bottom = useBottomBarOffset(24)
  const [topic, setTopic] = useState<string>()
  const query = useLibraryDocumentsQuery({audio: true, ...(topic && {topic})})
  const {data, isError, isFetching, hasNextPage, refetch, fetchNextPage} = query
  const documents = eachOnce(data?.pages.flatMap(page => page.data) ?? [], ({slug}) => slug)
  const list = useRef<ListRef<LibraryDocument>>(null)
  const featured = useLibraryFeaturedQuery()
  const pull = usePull(() => Promise.all([refetch(), featured.refetch()]))
  const startOver = useEffectEvent(() => {
    void list.current?.scrollToOffset({offset: 0, animated: true})
    void refetch()
  })
  useEffect(() => (isInFront ? listenSoftReset(() => startOver()) : undefined), [isInFront])

  /** Whatever is started here is followed by the next in the list. */
  const firstTrack = useFirstTrack()
  const queueAll = () => setPlayQueue(documents.map(firstTrack).filter(track => track !== null))
  return (
    <List
      ref={list}
      testID="listenRoom"
      data={documents}
      keyExtractor={({slug}) => slug}
      renderItem={({item}) => <VoiceRow document={item} onPlay={queueAll} />}
      headerOffset={headerHeight}
      contentContainerStyle={{paddingBottom: bottom}}
      onEndReached={() => {
        if (hasNextPage && !isFetching && !isError) void fetchNextPage()
      }}
      ListHeaderComponent={<Topics selected={topic} onSelect={setTopic} />}
      ListEmptyComponent={
        isError && !isFetching ? (
          <LoadError
            variant="page"
            sentence={t`The voices could not be loaded.`}
            onRetry={() => void refetch()}
          />
        ) : data ? (
          <Quiet mode="listen" />
        ) : (
          <View style={{paddingHorizontal: SPACE.lg}}>
            <Loading rows={6} leading="thumb" subtitle />
          </View>
        )
      }
      ListFooterComponent={documents.length ? <NextPage query={query} /> : null}
      {...pull}
    />
  )
}

interface TopicsProps {
  selected: string | undefined
  onSelect: (slug: string | undefined) => void
}

function Topics({selected, onSelect}: TopicsProps) {
  const {t} = useLingui()
  const {localizeTopic} = useLibraryLocale()
  const {data} = useLibraryFeaturedQuery()
  if (!data?.topics.length) return null
  return (
    <DraggableScrollView
      contentContainerStyle={{
        gap: SPACE.sm,
        paddingHorizontal: SPACE.lg,
        paddingVertical: SPACE.md,
      }}
    >
      <Chip label={t`Everything`} on={!selected} onPress={() => onSelect(undefined)} />
      {data.topics.map(topic => (
        <Chip
          key={topic.slug}
          testID={`listenTopic-${topic.slug}`}
          label={localizeTopic(topic).name}
          on={topic.slug === selected}
          onPress={() => onSelect(topic.slug)}
        />
      ))}
    </DraggableScrollView>
  )
}

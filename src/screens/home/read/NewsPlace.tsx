import {useLingui} from '@lingui/react/macro'
import type {ComponentProps, ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {Newspaper_Stroke2_Corner2_Rounded as Newspaper} from '@/components/icons/Newspaper'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {Eyebrow} from '@/components/search/Eyebrow'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {briefOf, outletsOf} from '@/lib/home/news/stories'
import {DoorHead} from '@/screens/home/room-kit/door'
import {DOOR_PAD, DOOR_SIDE, useToneGround} from '@/screens/home/room-kit/tones'
import {type NewsStory, useNewsStories} from '@/state/home/useNewsStories'
import {StoryRow, useOutletCount} from './rows'

type ListProps = Omit<ComponentProps<typeof List<NewsStory>>, 'data' | 'renderItem'>

interface Props extends ListProps {
  onStory: (key: string) => void
  /** In place of those that the newsrooms tell now. */
  stories?: readonly NewsStory[]
  /** New ones come by themselves. */
  isLive?: boolean
  /** Stands above the news, also while there are none. */
  above?: ReactNode
  /** Pulling down brings that anew, too. */
  onPull?: () => Promise<{error?: unknown}>
}

/** The news: the few stories that matter most, and below them all. */
export function NewsPlace({onStory, stories: given, isLive = true, above, onPull, ...list}: Props) {
  const {t} = useLingui()
  const {stories: told, isLoading, isError, refetch} = useNewsStories(isLive)
  const stories = given ?? told
  const pull = usePull(() => Promise.all([refetch(), ...(onPull ? [onPull()] : [])]))
  return (
    <Animated.View entering={FadeIn.duration(200)} style={a.flex_1}>
      <List
        testID="newsList"
        {...(!given && pull)}
        {...list}
        data={stories}
        keyExtractor={({key}) => key}
        renderItem={({item}) => <StoryRow story={item} onPress={() => onStory(item.key)} />}
        ListHeaderComponent={
          <View style={a.gap_lg}>
            {above}
            {stories.length > 0 && (
              <>
                <Brief stories={stories} onStory={onStory} />
                <View style={a.px_lg}>
                  <Eyebrow text={t`All stories`} />
                </View>
              </>
            )}
          </View>
        }
        ListEmptyComponent={
          given ? undefined : isLoading ? (
            <Waiting />
          ) : isError ? (
            <LoadError
              variant="page"
              sentence={t`The news could not be loaded.`}
              onRetry={() => void refetch()}
            />
          ) : (
            <Empty icon={Newspaper} sentence={t`There is no news right now.`} page />
          )
        }
      />
    </Animated.View>
  )
}

function Brief({stories, onStory}: {stories: readonly NewsStory[]; onStory: Props['onStory']}) {
  const {t} = useLingui()
  const {textStart} = useReading()
  const press = useIslandPress()
  const countOf = useOutletCount()
  const ground = useToneGround()
  const outlets = outletsOf(stories.flatMap(({items}) => items))
  return (
    <View
      testID="newsBrief"
      style={{
        marginHorizontal: DOOR_SIDE,
        marginTop: DOOR_SIDE,
        padding: DOOR_PAD,
        borderRadius: 18,
        backgroundColor: ground,
        paddingBottom: DOOR_PAD / 2,
      }}
    >
      <DoorHead
        kind="news"
        glyph={<Newspaper size="xs" fill="#FFFFFF" />}
        label={t`News`}
        meta={countOf(outlets)}
      />
      <View style={a.pt_sm}>
        {briefOf(stories).map(({key, lead}) => (
          <Pressable
            key={key}
            accessibilityRole="button"
            accessibilityLabel={lead.headline}
            accessibilityHint={t({message: 'Opens the story', context: 'News'})}
            {...press(() => onStory(key))}
            hitSlop={{top: 2, bottom: 2}}
            style={({pressed}) => [{paddingVertical: 9}, pressed && {opacity: 0.6}]}
          >
            <Text
              emoji
              numberOfLines={2}
              style={[a.text_md, a.font_semi_bold, a.leading_snug, textStart]}
            >
              {lead.headline}
            </Text>
          </Pressable>
        ))}
      </View>
    </View>
  )
}

const WIDTHS = ['88%', '64%', '76%', '92%', '58%'] as const

/** The brief and two stories, until they are there. */
function Waiting() {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const {bg_contrast_25} = useTheme().atoms
  const line = (width: `${number}%`, height = 16) => (
    <LoadingPlaceholder key={width} width={width} height={height} style={selfStart} />
  )
  return (
    <View testID="newsLoading" accessibilityLabel={t`Loading`} style={a.gap_2xl}>
      <View
        style={[bg_contrast_25, a.gap_xl, {margin: DOOR_SIDE, padding: DOOR_PAD, borderRadius: 18}]}
      >
        {WIDTHS.map(width => line(width))}
      </View>
      {WIDTHS.slice(0, 3).map(width => (
        <View key={width} style={[a.px_lg, a.gap_sm]}>
          {line('40%', 12)}
          {line(width, 20)}
        </View>
      ))}
    </View>
  )
}

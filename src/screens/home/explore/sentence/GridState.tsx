import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {MasonryGridSkeleton} from '@/components/feeds/masonry/MasonryGridSkeleton'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import type {SentenceAction} from '@/lib/actions/action'
import {DO_ALL, townOf, WORLD} from '@/lib/actions/action'
import {isolated} from '@/lib/strings/text'
import {editSlot, setSlots, useActionFor} from '@/state/home/explore/action'
import {useExploreTabNames} from '@/state/home/explore/list'
import {type ExploreTab, ownsTab} from '@/state/home/explore/tabs'

interface Shown {
  loading: boolean
  failed: boolean
  empty: boolean
  onRetry: () => void
}

interface Way {
  label: string
  onPress: () => void
}

interface Props extends Shown {
  emptyText?: string
  /** Where there may be more. */
  emptyWay?: Way
}

/** Stands under a grid of posts that has none to show, or no more. */
export function GridState({loading, failed, empty, onRetry, emptyText, emptyWay}: Props) {
  const {t} = useLingui()
  if (loading) {
    return (
      <View testID="gridLoading" accessibilityLabel={t`Loading`}>
        <MasonryGridSkeleton />
      </View>
    )
  }
  if (failed) {
    return (
      <LoadError variant="page" sentence={t`The posts could not be loaded.`} onRetry={onRetry} />
    )
  }
  if (!empty) return null
  return (
    <Empty icon={Sparkle} sentence={emptyText ?? t`There is nothing here yet.`} action={emptyWay} />
  )
}

interface TabProps extends Shown {
  tab: ExploreTab
  /** What the grid is looked through for. */
  typed: string
}

/** The same for a tab: an empty grid tells what its sentence did not find, and another one to try. */
export function TabGridState({tab, typed, ...shown}: TabProps) {
  const action = useActionFor(tab, one => ownsTab(one, tab))
  return <GridState {...shown} {...useEmpty(tab, action, typed)} />
}

const widen = (slots: Parameters<typeof setSlots>[0]) => () => setSlots(slots)

function useEmpty(
  tab: ExploreTab,
  action: SentenceAction | undefined,
  typed: string,
): Pick<Props, 'emptyText' | 'emptyWay'> {
  const {t} = useLingui()
  const nameOf = useExploreTabNames()
  if (!action) return {}
  if (typed) {
    const words = isolated(typed)
    return {emptyText: t`Nothing found for “${words}”`}
  }
  const {key, slots} = action
  const city = townOf(slots)
  const town = city && isolated(city)
  if (key === 'topic') {
    const topic = nameOf(tab)
    if (town) {
      return {
        emptyText: t`${topic}: nothing from ${town} yet.`,
        emptyWay: {label: t`Look everywhere`, onPress: widen({where: {value: WORLD, weak: false}})},
      }
    }
    if (slots.span?.value === 'today') {
      return {
        emptyText: t`${topic}: nothing today yet.`,
        emptyWay: {label: t`This week`, onPress: widen({span: {value: 'week', weak: false}})},
      }
    }
  }
  if (key === 'do') {
    const nothing =
      slots.what && slots.what.value !== DO_ALL
        ? t`Nothing like that in ${town} yet.`
        : t`Nothing about ${town} yet.`
    return {
      emptyText: town ? nothing : t`Where do you want to do something?`,
      emptyWay: {
        label: town ? t`Another town` : t`Choose a town`,
        onPress: () => editSlot('where'),
      },
    }
  }
  return {}
}

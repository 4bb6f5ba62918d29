/*
 * Draws the current section of one business and fades between sections. The key of the wanted
 * section goes into useSlideSwap, and the grid is drawn from the key that comes back, so content
 * and animation change together. SectionGrid then picks the grid for that key.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {SWAP_DROP, useSlideSwap} from '@/components/actions/sentence/useSlideSwap'
import {LoadError} from '@/components/List/LoadError'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {forgetBusinessProject, useBusiness} from '@/state/business/business'
import {useProjectQuery} from '@/state/business/queries/projects'
import {type BusinessSections, currentSection, useBusinessSections} from '@/state/business/sections'
import {MenuGrid} from './MenuGrid'
import {PagesGrid} from './PagesGrid'
import {RoomsGrid} from './RoomsGrid'
import {TodayGrid} from './TodayGrid'
import {TilesLoading, useTileSize} from './tiles'

/** One business, part by part. The parts without tiles are drawn by `SectionRoom`. */
export function ProjectBody({projectId}: {projectId: string}) {
  const {t} = useLingui()
  const {w} = useTileSize()
  const {section} = useBusiness()
  const {isError, error, refetch} = useProjectQuery(projectId)
  const sections = useBusinessSections()
  // currentSection turns the stored section, which may be null, into one that this business has.
  // Until the sections are loaded there is no key to pass.
  const {shown, slide} = useSlideSwap(sections && currentSection(sections, section).key)
  // At 0 the grid is fully visible and in place; at 1 it is invisible and moved by SWAP_DROP. At
  // 0.25 the opacity is 0.75.
  const swap = useAnimatedStyle(() => ({
    opacity: 1 - slide.get(),
    transform: [{translateY: slide.get() * SWAP_DROP}],
  }))

  // A 404 means that the project is not there, so it is dropped from the shared state. Other
  // errors leave it chosen, so that the user can try again.
  const isGone = error instanceof MirvakApiError && error.status === 404
  // Done in an effect because shared state must not change while drawing.
  useEffect(() => {
    if (isGone) forgetBusinessProject(projectId)
  }, [isGone, projectId])

  if (!sections) {
    return isError ? (
      <LoadError
        variant="page"
        sentence={t`Your business could not be loaded.`}
        onRetry={() => void refetch()}
      />
    ) : (
      <TilesLoading w={w} h={w} />
    )
  }
  return (
    <Animated.View style={swap}>
      <SectionGrid projectId={projectId} sections={sections} wanted={shown ?? section} />
    </Animated.View>
  )
}

interface GridProps {
  projectId: string
  sections: BusinessSections
  wanted: string | null
}

function SectionGrid({projectId, sections, wanted}: GridProps) {
  const size = useTileSize()
  const {kind} = sections
  // The key is checked before the kind of content, so 'today' and 'pages' get their own grids
  // whatever their content is. A room ends in null, as SectionRoom draws it over this page.
  const {key, content} = currentSection(sections, wanted)
  if (key === 'today') return <TodayGrid projectId={projectId} kind={kind} />
  if (key === 'pages') return <PagesGrid projectId={projectId} kind={kind} {...size} />
  if (content.kind === 'menu') return <MenuGrid {...size} />
  return content.kind === 'grid' ? <RoomsGrid projectId={projectId} {...size} /> : null
}

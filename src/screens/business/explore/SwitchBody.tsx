import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {LoadError} from '@/components/List/LoadError'
import {kindOfProject} from '@/lib/business/kind'
import {upperFirst} from '@/lib/strings/text'
import {openBusinessStatus, openBusinessWork, useBusiness} from '@/state/business/business'
import {useWorkplaces, type Workplace} from '@/state/business/pill/workplaces'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useHaptics} from '@/state/preferences/useHaptics'
import {ListingTile, TileGrid, TilesLoading, useTileSize} from './tiles'
import {whatOf} from './what'
import {useWhatWord} from './words'

/** All businesses of the user, and the stores where they help out. */
export function SwitchBody() {
  const {t, i18n} = useLingui()
  const haptic = useHaptics()
  const size = useTileSize()
  const whatWord = useWhatWord()
  const {data: projects, isError, refetch} = useProjectsQuery()
  const {places} = useWorkplaces()
  const {projectId, workplace, behind} = useBusiness()
  if (!projects && isError) {
    return (
      <LoadError
        variant="page"
        sentence={t`Your businesses could not be loaded.`}
        onRetry={() => void refetch()}
      />
    )
  }
  if (!projects) return <TilesLoading {...size} />

  const tile = (isCurrent: boolean) => ({
    ...size,
    chip: isCurrent ? t`Shown now` : undefined,
    hint: t`Shows this business`,
  })
  const stateOf = ({pending, jobs}: Workplace) => {
    if (pending) return t`You are invited`
    return jobs.length
      ? t`${plural(jobs.length, {one: '# job', other: '# jobs'})}`
      : t`You help out here`
  }
  return (
    <TileGrid>
      {projects.map(project => {
        const {id, title, thumbnailUrl} = project
        const what = whatWord(whatOf(project, kindOfProject(project, project.store !== null)))
        return (
          <ListingTile
            key={id}
            testID={`business-${id}`}
            {...tile(behind === 'status' && id === projectId)}
            photo={thumbnailUrl}
            title={title.trim() || t`Your business`}
            line={upperFirst(what, i18n.locale)}
            onPress={() => {
              haptic('Light')
              openBusinessStatus(id)
            }}
          />
        )
      })}
      {places.map(place => (
        <ListingTile
          key={place.storeDid}
          testID={`workplace-${place.storeDid}`}
          {...tile(behind === 'work' && place.storeDid === workplace)}
          photo={place.avatar}
          title={place.name || t`Your work`}
          line={stateOf(place)}
          onPress={() => {
            haptic('Light')
            openBusinessWork(place.storeDid)
          }}
        />
      ))}
    </TileGrid>
  )
}

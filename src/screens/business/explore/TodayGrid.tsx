import {AddIcon} from '@/components/icons/AddIcon'
import {ClockIcon} from '@/components/icons/ClockIcon'
import {HomeRIcon} from '@/components/icons/HomeRIcon'
import {NotebookCheckIcon} from '@/components/icons/NotebookCheckIcon'
import {PictureStackIcon} from '@/components/icons/PictureStackIcon'
import {PlaceIcon} from '@/components/icons/PlaceIcon'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import type {SheetIcon} from '@/components/MirvakSheet'
import type {ProjectKind} from '@/lib/business/kind'
import {setBusinessSection} from '@/state/business/business'
import {useProjectChecklist} from '@/state/business/checklist/checklist'
import {useDoors} from '@/state/business/doors/doors'
import {openOwnRoom} from '@/state/business/doors/open-room'
import {useProjectQuery} from '@/state/business/queries/projects'
import {readyStep, useBusinessSections} from '@/state/business/sections'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useAllLoaded} from '@/state/queries/useAllLoaded'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {NextTiles} from './NextTiles'
import {SectionTile, TileGrid, TilesLoading, useTileSize} from './tiles'
import {useToConfirm, WaitingTiles} from './Waiting'

const CHECKLIST_ICONS: Record<string, SheetIcon> = {
  rooms: HomeRIcon,
  place: PlaceIcon,
  cover: PictureStackIcon,
  paid: Wallet,
}
const DOOR_ICONS = {clock: ClockIcon, add: AddIcon}

const OPENS = {openRoom: openOwnRoom}

/** What a business still lacks, what waits for its owner, and what comes next. */
export function TodayGrid({projectId, kind}: {projectId: string; kind: ProjectKind}) {
  const haptic = useHaptics()
  const size = useTileSize()
  const {items} = useProjectChecklist(projectId)
  const {rest} = useDoors(OPENS)
  const open = items.filter(({done}) => !done)
  const {data: project} = useProjectQuery(projectId)
  const doors = rest.filter(({key}) => !!project && readyStep(key, project, kind))
  const business = useBusinessSections()
  const {sales, disputes} = useToConfirm(business, projectId)
  const waits =
    sales.length + disputes.length > 0 ||
    business?.sections.some(({key, count}) => key === 'listings' && count > 0)
  const isSure = useAllLoaded()
  const isSetUp = !open.length && !doors.length
  if (isSetUp && !waits && !isSure) return <TilesLoading {...size} />
  return (
    <TileGrid>
      {open.map(({key, label, why, route}) => (
        <SectionTile
          key={`ready-${key}`}
          testID={`ready-${key}`}
          {...size}
          icon={CHECKLIST_ICONS[key] ?? NotebookCheckIcon}
          label={label}
          note={why}
          onPress={() => {
            haptic('Light')
            if (key === 'rooms') setBusinessSection('listings')
            else openSheetPage(route)
          }}
        />
      ))}
      {doors.map(({key, label, trailing, mark, onPress}) => (
        <SectionTile
          key={`step-${key}`}
          testID={`step-${key}`}
          {...size}
          icon={mark.kind === 'glyph' ? DOOR_ICONS[mark.glyph] : NotebookCheckIcon}
          label={label}
          note={trailing}
          onPress={() => {
            haptic('Light')
            onPress()
          }}
        />
      ))}
      <WaitingTiles {...size} projectId={projectId} />
      {isSetUp && isSure && project && <NextTiles {...size} project={project} kind={kind} />}
    </TileGrid>
  )
}

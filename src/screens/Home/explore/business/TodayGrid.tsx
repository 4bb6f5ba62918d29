/*
 * Lists the open steps of a business as tiles: first the checklist items not yet done, then the
 * doors that readyStep lets through. A tile switches the section, opens a page of the sheet or
 * runs the door's own handler. When both lists are empty the grid gives way to AllDone, which
 * leads to a section with a count above zero or else offers to share the business.
 */
import {useLingui} from '@lingui/react/macro'
import {useHaptics} from '@/components/controls/useHaptics'
import {AddIcon} from '@/components/icons/AddIcon'
import {CircleCheck_Stroke2_Corner0_Rounded as Done} from '@/components/icons/CircleCheck'
import {ClockIcon} from '@/components/icons/ClockIcon'
import {HomeRIcon} from '@/components/icons/HomeRIcon'
import {NotebookCheckIcon} from '@/components/icons/NotebookCheckIcon'
import {PictureStackIcon} from '@/components/icons/PictureStackIcon'
import {PlaceIcon} from '@/components/icons/PlaceIcon'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import type {SheetIcon} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import type {Project} from '@/lib/api/mirvak/projects'
import type {ProjectKind} from '@/lib/projects/kind'
import {useShareBusiness} from '@/screens/NewProject/useShareBusiness'
import {setBusinessSection} from '@/state/projects/business'
import {useProjectChecklist} from '@/state/projects/checklist/checklist'
import {type OpenRoom, useDoors} from '@/state/projects/doors/doors'
import {useProjectQuery} from '@/state/queries/projects/projects'
import {navigate} from '@/state/shell/navigation/ref'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {setOwnStore} from '@/state/shell/rooms/studio'
import {readyStep, useBusinessSections} from './sections'
import {SectionTile, TileGrid, useTileSize} from './tiles'

/**
 * Keyed by checklist item. A key that is not here gets NotebookCheckIcon in the grid.
 */
const CHECKLIST_ICONS: Record<string, SheetIcon> = {
  rooms: HomeRIcon,
  place: PlaceIcon,
  cover: PictureStackIcon,
  paid: Wallet,
}
/**
 * Keyed by the glyph of a door's mark. Unlike the checklist lookup this one has no fallback, so a
 * new glyph needs an entry.
 */
const DOOR_ICONS = {clock: ClockIcon, add: AddIcon}

/** The rooms bear their own titles. */
const openRoom: OpenRoom = (_title, {name}) => {
  // Comes before navigate, so the hub that opens finds it already done.
  setOwnStore()
  // Any name but hours ends at MoneyHub, so a further room needs a branch of its own.
  if (name === 'hours') navigate('BookingsHub', {tab: 'hours'})
  else navigate('MoneyHub')
}
/**
 * Made once outside the component, so useDoors gets the same object on every render.
 */
const OPENS = {openRoom}

/** What a business still lacks, and what comes next. */
export function TodayGrid({projectId, kind}: {projectId: string; kind: ProjectKind}) {
  const haptic = useHaptics()
  const size = useTileSize()
  const {items} = useProjectChecklist(projectId)
  const {rest} = useDoors(OPENS)
  const open = items.filter(({done}) => !done)
  const doors = rest.filter(({key}) => readyStep(key, projectId, kind))
  // One list is enough to keep the grid: no open items and one door still make a single tile.
  if (!open.length && !doors.length) return <AllDone projectId={projectId} />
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
            // The rooms are set up in this same tab, so the section changes and the item's route
            // goes unused.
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
            // The tile adds only the haptic; where the door leads is decided by its onPress.
            haptic('Light')
            onPress()
          }}
        />
      ))}
    </TileGrid>
  )
}

/** Nothing is to be set up any more: then it leads to what waits, or to more people. */
function AllDone({projectId}: {projectId: string}) {
  const {t, i18n} = useLingui()
  const {data: project} = useProjectQuery(projectId)
  // With listings at 3 and another section at 2, the other one is chosen even if listings stands
  // first. Listings is taken when it alone has a count.
  const busy = useBusinessSections()?.sections.filter(({count}) => count > 0)
  // People come before what is sold out.
  const waiting = busy?.find(({key}) => key !== 'listings') ?? busy?.[0]
  // Stands after the hooks, which must run on every render. Until the project is there, nothing is
  // drawn.
  if (!project) return null
  if (!waiting) return <ShareIt project={project} />
  const {key, label, count} = waiting
  // Written the way the user's language writes numbers: 1200 reads 1,200 in American English.
  const shown = i18n.number(count)
  return (
    <Empty
      icon={Done}
      sentence={t`All is set up, and something waits for you.`}
      action={{
        label: t`${label}: ${shown}`,
        accessibilityHint: t`Shows what waits there`,
        onPress: () => setBusinessSection(key),
      }}
    />
  )
}

/**
 * A component of its own because useShareBusiness needs a loaded project, and a hook cannot be
 * called after the early returns of AllDone. If it gives back nothing, the sentence stands without
 * a button.
 */
function ShareIt({project}: {project: Project}) {
  const {t} = useLingui()
  const share = useShareBusiness(project)
  return (
    <Empty
      icon={Done}
      sentence={t`All is set up, and nothing waits. A good moment to tell people about it.`}
      action={
        share && {label: t`Share`, accessibilityHint: t`Hands on its address`, onPress: share}
      }
    />
  )
}

/*
 * Draws up to two tiles for a business: one whose action depends on what it offers, and one for
 * sharing. They come as a fragment without a grid, so the caller has to place them in one. Both
 * get the same size from the remaining props, and both taps go through press.
 */
import {useLingui} from '@lingui/react/macro'
import {AddIcon} from '@/components/icons/AddIcon'
import {BowlIcon} from '@/components/icons/BowlIcon'
import {GlobeIcon} from '@/components/icons/GlobeIcon'
import {ShareRIcon} from '@/components/icons/ShareRIcon'
import type {Project} from '@/lib/business/api/projects'
import {offerOf, type ProjectKind} from '@/lib/business/kind'
import {useShareBusiness} from '@/screens/business/NewProject/useShareBusiness'
import {setBusinessSection} from '@/state/business/business'
import {useHaptics} from '@/state/preferences/useHaptics'
import {navigate} from '@/state/shell/navigation/ref'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {openSellComposer} from '@/state/shop/seller/open-sell-composer'
import {SectionTile, type TileSize} from './tiles'

interface Props extends TileSize {
  project: Project
  kind: ProjectKind
}

/** What can always be done for a business that lacks nothing: offer more, and tell people. */
export function NextTiles({project, kind, ...size}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const share = useShareBusiness(project)
  const {id} = project

  // Icon, label and action are returned together, so a case cannot show one thing and open
  // another. A new kind of offer needs a case here, or it falls through to the page tile.
  const more = () => {
    switch (offerOf(kind, project)) {
      case 'rooms': {
        // The sheet gets the project's id but no serviceId. RoomsGrid opens it in the same way for
        // a new kind of room.
        const open = () => openSheetPage({name: 'project-room', id})
        return {icon: AddIcon, label: t`Add a kind of room`, open}
      }
      case 'menu':
        return {icon: BowlIcon, label: t`The whole menu`, open: () => navigate('MenuRoom')}
      case 'services': {
        const open = () => openSellComposer('service', {projectId: id})
        return {icon: AddIcon, label: t`Add a service`, open}
      }
      case 'products': {
        const open = () => openSellComposer('product', {projectId: id})
        return {icon: AddIcon, label: t`Add something to sell`, open}
      }
      // This stays within the tab: it changes the shared section to 'pages', the key by which
      // ProjectBody draws PagesGrid.
      default:
        return {icon: GlobeIcon, label: t`Your page`, open: () => setBusinessSection('pages')}
    }
  }
  const {icon, label, open} = more()
  // Takes an action and returns the handler for a tile, so nothing runs while drawing.
  const press = (act: () => void) => () => {
    haptic('Light')
    act()
  }
  // The second tile is left out when useShareBusiness gives nothing to call.
  return (
    <>
      <SectionTile testID="next-more" {...size} icon={icon} label={label} onPress={press(open)} />
      {share && (
        <SectionTile
          testID="next-share"
          {...size}
          icon={ShareRIcon}
          label={t`Share`}
          note={t`Shares its address`}
          onPress={press(share)}
        />
      )}
    </>
  )
}

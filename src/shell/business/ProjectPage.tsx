/*
 * Builds the page of one project as a column of sections that depend on its kind, its abilities
 * and what it still has on offer. The route leads first to a choice between a local project and an
 * online one. For the online one a single bundle is loaded and handed down, so that the sections
 * agree about kind, rooms and booking policy. Rows lead on in two main ways: push opens another
 * page of the sheet, while rooms of the studio go through useOwnRoom, which makes the user's own
 * store the active one first.
 */
import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {PlaybookDialog} from '@/components/business/playbooks/PlaybookDialog'
import * as Dialog from '@/components/Dialog'
import {ArticleIcon} from '@/components/icons/ArticleIcon'
import {BowlIcon} from '@/components/icons/BowlIcon'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {ClockIcon} from '@/components/icons/ClockIcon'
import {GlobeIcon} from '@/components/icons/GlobeIcon'
import {HomeRIcon} from '@/components/icons/HomeRIcon'
import {Inbox_Stroke2_Corner0_Rounded as Inbox} from '@/components/icons/Inbox'
import {ListSparkle_Stroke2_Corner0_Rounded as ReadyMade} from '@/components/icons/ListSparkle'
import {ServicesIcon} from '@/components/icons/ServicesIcon'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import {SheetGroup, SheetRow, SheetScroll, SheetSwitchRow} from '@/components/MirvakSheet'
import type {Project} from '@/lib/business/api/projects'
import {canDo, isPaidFor} from '@/lib/business/kind'
import type {ProjectAbout} from '@/state/assistant/ask/intent'
import {type ProjectBundle, useProjectBundle} from '@/state/business/bundle'
import {usePaid} from '@/state/business/checklist/paid'
import {useProjectMove} from '@/state/business/local/push'
import {pageAddress, pagesQueryOptions} from '@/state/business/queries/pages'
import type {RouteName, RouteParams} from '@/state/shell/routes/table'
import {setOwnStore} from '@/state/studio/rooms/stores'
import {useOpenAssistantChat} from '../bottom-bar/plus/chats'
import {PlusHead, Section} from '../bottom-bar/plus/kit'
import type {PlusPageProps} from '../bottom-bar/plus/PlusPage'
import {useLeave, Waiting} from '../bottom-bar/plus/pieces'
import {Abilities} from './Abilities'
import {Actions} from './Actions'
import {useGo} from './go'
import {LocalProject} from './LocalProject'
import {useLeftOnOffer} from './on-offer'
import {ProjectHead} from './ProjectHead'
import {PostsAddress, usePostsHere} from './posts'
import {Rules} from './Rules'
import {DeleteRow} from './remove'

/** One business: what it shows, what it offers, and how it works. */
export function ProjectPage({route, isTop, back, push}: PlusPageProps) {
  const {id, title = '', local} = route as Extract<typeof route, {name: 'project'}>
  // Only an object carries a new id; any other value leaves the route's id in force.
  const move = useProjectMove(id)
  // It has gone online while its page was open.
  const known = typeof move === 'object' ? move.id : id
  // A route opened as local with the id "a" stays with LocalProject while known is still "a". Once
  // the move yields "b", the two differ and the online page takes over under "b", although the
  // route itself still says local and "a".
  if (local && known === id) return <LocalProject id={id} title={title} back={back} />
  return <OnlineProject id={known} title={title} isTop={isTop} back={back} push={push} />
}

interface Props extends Pick<PlusPageProps, 'isTop' | 'back' | 'push'> {
  id: string
  title: string
}

/**
 * Shows the route's title until the project is loaded, and the project's own title from then on.
 */
function OnlineProject({id, title, isTop, back, push}: Props) {
  const {t} = useLingui()
  const leave = useLeave({isTop, back})
  const bundle = useProjectBundle(id)
  const {data: project, error, refetch} = bundle.project
  // Tests the data and not the error, so a project that is already loaded stays on screen when a
  // later refetch fails. Waiting stands for both loading and failure, and its retry asks for the
  // project alone.
  if (!project) {
    return (
      <SheetScroll>
        <PlusHead title={title || t`Project`} />
        <Waiting error={error} retry={() => void refetch()} />
      </SheetScroll>
    )
  }
  // These parts get the plain push. Actions gets one wrapped in leave instead, so what it pushes
  // is opened by way of leaving this page.
  const parts = {id, project, bundle, push}
  return (
    <SheetScroll>
      <PlusHead title={project.title} />
      <ProjectHead project={project} bundle={bundle} onEdit={() => push({name: 'shop', id})} />
      <Actions id={id} project={project} push={next => leave(() => push(next))} />
      <Offers {...parts} />
      <Bookings {...parts} />
      <Section title={t`What it does`}>
        <Abilities id={id} bundle={bundle} />
      </Section>
      {isPaidFor(bundle.kind, project) && <Paid />}
      <OnTheWeb {...parts} />
      <Chats project={project} />
      <DeleteRow id={id} title={project.title} back={leave} />
    </SheetScroll>
  )
}

/**
 * The project is loaded by the time a part is drawn, but the queries inside the bundle may still
 * be without data, so each part that reads them has to allow for that.
 */
interface PartProps {
  id: string
  project: Project
  bundle: ProjectBundle
  push: PlusPageProps['push']
}

/** Rooms of the studio work on the store that is active: here, on the user's own. */
function useOwnRoom() {
  const go = useGo()
  // The order matters: with go first, the room could start on whichever store was active before.
  // The type parameter ties params to the screen that is named, so params of another screen are
  // refused when types are checked.
  return <Name extends RouteName>(screen: Name, params?: RouteParams[Name]) => {
    setOwnStore()
    go(screen, params)
  }
}

/**
 * The hooks all run above the early return, so their order stays the same when the kind or the
 * abilities change between renders.
 */
function Offers({id, project, bundle, push}: PartProps) {
  const {t, i18n} = useLingui()
  const open = useOwnRoom()
  const playbooks = Dialog.useDialogControl()
  const {kind, bookable, rooms} = bundle
  const sells = canDo(project, 'commerce')
  // Things still on sale count below like an ability that is on, so the way to them need not
  // vanish together with the switch.
  const left = useLeftOnOffer(id, bundle)
  const hasServices = bookable || left['services-booking']
  const hasProducts = sells || left.commerce
  // A shop has products, and gains services when it is bookable or some are left. A custom project
  // with both gets both rows; once a menu is set, the menu replaces the products and the services
  // stay. A stay or a food project shows no services here, even when it is bookable.
  const isOpen = {
    rooms: kind === 'stay',
    services: kind === 'services' || (kind !== 'stay' && kind !== 'food' && hasServices),
    products: kind === 'shop' || (kind === 'custom' && hasProducts && !project.settings.menu),
    menu: kind === 'food' || (kind === 'custom' && !!project.settings.menu),
  }
  // Orders and ready-made services can't hold the section open by themselves: a project of the
  // kind "page" that sells but has no services gets none of these rows.
  if (!Object.values(isOpen).includes(true)) return null
  // Undefined until the rooms are loaded, which leaves the value out. A loaded empty list gives 0,
  // and that is shown.
  const count = rooms.data?.length
  return (
    <Section title={t`What you offer`}>
      <SheetGroup>
        {isOpen.rooms && (
          <SheetRow
            testID="projectRooms"
            icon={HomeRIcon}
            label={t({message: 'Rooms', context: 'Where guests sleep'})}
            value={count === undefined ? undefined : i18n.number(count)}
            hint={t`Shows the kinds of room that you have`}
            onPress={() => push({name: 'project-rooms', id})}
          />
        )}
        {isOpen.services && (
          <SheetRow
            testID="projectServices"
            icon={ServicesIcon}
            label={t`Services`}
            hint={t`Shows what people can book with you`}
            onPress={() => open('ProductsHub', {tab: 'services', projectId: id})}
          />
        )}
        {isOpen.products && (
          <SheetRow
            testID="projectProducts"
            icon={Bag}
            label={t`Products`}
            hint={t`Shows what you sell`}
            onPress={() => open('ProductsHub', {tab: 'products', projectId: id})}
          />
        )}
        {isOpen.menu && (
          <SheetRow
            testID="projectMenu"
            icon={BowlIcon}
            label={t`Menu`}
            hint={t`Shows what people can order`}
            onPress={() => open('MenuRoom')}
          />
        )}
        {(sells || bookable) && (
          <SheetRow
            testID="projectOrders"
            icon={Inbox}
            label={t`Orders`}
            hint={t`Shows what people have ordered`}
            onPress={() => open('OrdersHub', {tab: 'all', projectId: id})}
          />
        )}
        {project.store?.kind === 'first' && (
          <SheetRow
            testID="projectPlaybooks"
            icon={ReadyMade}
            label={t`Ready-made services`}
            hint={t`Fills your shop with services, prices and hours`}
            onPress={() => playbooks.open()}
          />
        )}
      </SheetGroup>
      {project.store?.kind === 'first' && <PlaybookDialog control={playbooks} />}
    </Section>
  )
}

/**
 * Without bookable there is no section, whatever the policy holds. With it, the calendar and the
 * hours can be reached even while the policy is loading or has failed, since only Rules needs it.
 */
function Bookings({id, bundle}: PartProps) {
  const {t} = useLingui()
  const open = useOwnRoom()
  const {bookable, kind, policy} = bundle
  if (!bookable) return null
  return (
    <Section title={t`Bookings`}>
      {policy.data ? (
        <Rules id={id} policy={policy.data} isStay={kind === 'stay'} />
      ) : (
        <Waiting error={policy.error} retry={() => void policy.refetch()} />
      )}
      <SheetGroup>
        <SheetRow
          testID="projectCalendar"
          icon={Calendar}
          label={t`Calendar`}
          hint={t`Shows who comes, and when`}
          onPress={() => open('BookingsHub', {tab: 'calendar', projectId: id})}
        />
        <SheetRow
          testID="projectHours"
          icon={ClockIcon}
          label={t`Hours`}
          hint={t`Shows when people can book`}
          onPress={() => open('BookingsHub', {tab: 'hours', projectId: id})}
        />
      </SheetGroup>
    </Section>
  )
}

function Paid() {
  const {t} = useLingui()
  const open = useOwnRoom()
  // Three answers are told apart: true shows that it is ready, false shows the note that asks for
  // a choice, and undefined shows neither, so nobody is warned before the answer is known.
  const isPaid = usePaid()
  return (
    <Section title={t`Getting paid`}>
      <SheetGroup>
        <SheetRow
          testID="projectPaid"
          icon={Wallet}
          label={t`How you are paid`}
          note={isPaid === false ? t`Choose it, so that people can buy from you` : undefined}
          value={isPaid ? t`Ready` : undefined}
          hint={t`Says where you live, and where the money from cards goes`}
          onPress={() => open('GettingPaid')}
        />
      </SheetGroup>
    </Section>
  )
}

/**
 * The switch and the address for posts stand outside the check for data, so they remain while the
 * pages load or fail.
 */
function OnTheWeb({id, project, push}: PartProps) {
  const {t} = useLingui()
  // A page without a slug is taken for the home page. An address is shown only for a page that is
  // published and has a url; with just one of the two it still reads as not on the web.
  const {data, error, refetch} = useQuery(pagesQueryOptions(id))
  const posts = usePostsHere(id, project)
  return (
    <Section title={t`On the web`}>
      <SheetGroup>
        <SheetSwitchRow
          testID="projectPosts"
          icon={ArticleIcon}
          label={t`Your posts on its site`}
          note={t`What you post here appears there, too`}
          value={posts.shown}
          disabled={posts.busy}
          onChange={posts.turn}
        />
      </SheetGroup>
      <PostsAddress id={id} project={project} />
      {data ? (
        <SheetGroup>
          {data.pages.map(page => (
            <SheetRow
              key={page.id}
              testID={`projectPage-${page.id}`}
              icon={page.slug ? ArticleIcon : GlobeIcon}
              label={page.slug ? page.title || t`Page` : t`Home page`}
              note={page.published && page.url ? pageAddress(page.url) : t`Not on the web yet`}
              hint={t`Shows the page`}
              onPress={() => push({name: 'project-page', id, pageId: page.id})}
            />
          ))}
        </SheetGroup>
      ) : (
        <Waiting error={error} retry={() => void refetch()} />
      )}
    </Section>
  )
}

/**
 * A project without a list of conversations counts as having an empty one, so the row that begins
 * a new conversation is there in either case.
 */
function Chats({project: {id, title, conversations = []}}: {project: Project}) {
  const {t} = useLingui()
  const chats = useOpenAssistantChat()
  // Goes along with an old conversation as well as a new one, so both are opened with the project
  // they are about.
  const about: ProjectAbout = {kind: 'project', id, title}
  return (
    <Section title={t`Your conversations with the assistant`}>
      <SheetGroup>
        {conversations.map(chat => (
          <SheetRow
            key={chat.id}
            testID={`projectChat-${chat.id}`}
            icon={Sparkle}
            label={chat.title || t`A conversation`}
            hint={t`Opens the conversation`}
            onPress={() => chats.open(chat.id, chat.title || t`A conversation`, about)}
          />
        ))}
        <SheetRow
          testID="projectNewChat"
          icon={Sparkle}
          label={t`Ask about this project`}
          hint={t`Begins a new conversation`}
          onPress={() => chats.start(about)}
        />
      </SheetGroup>
    </Section>
  )
}

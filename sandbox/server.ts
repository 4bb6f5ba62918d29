import {diaryOf} from './backend/bookings/diary'
import {storefront} from './backend/bookings/storefront'
import {visitorsOf} from './backend/commerce/analytics'
import {actInKitchens, type KitchenAct} from './backend/food/by-hand'
import {kitchensOf} from './backend/food/kitchens'
import {pushTokensOf} from './backend/notifications'
import {rendersOf} from './backend/render'
import {mediaStorage} from './backend/render-storage'
import {domainsOf} from './backend/reports/domains'
import {roadOf} from './backend/rides/road'
import {guidesOf} from './backend/roles'
import {Realtime} from './backend/socket'
import {studioOf} from './backend/studio/studio'
import {purseOf} from './backend/wallet/purse'
import {controls} from './controls/controls'
import {Faults} from './controls/faults'
import {otherSideOf} from './controls/other-side'
import {plansOf} from './creator/plans'
import {distribution} from './distribution/routes'
import {APPVIEW, BACKEND, BACKEND_METHODS, HOSTING} from './families'
import {chipsOf} from './games/chips'
import {mariassTablesOf} from './games/mariass/service'
import {roomsOf} from './games/rooms'
import {sigTablesOf} from './games/sig/service'
import {type LoggedRequest, listen, serviceApp} from './http/listener'
import {xrpc} from './http/xrpc'
import {moodsOf} from './library/moods'
import {showsOf} from './live/shows'
import {ageCheck} from './outside/age-check'
import {appStore, storeOf} from './outside/app-store'
import {cardProcessor, processorOf} from './outside/card-processor'
import {didDirectory} from './outside/did-directory'
import {films} from './outside/films'
import {geocoder} from './outside/geocoder'
import {gifSearch} from './outside/gif-search'
import {mapGround} from './outside/map-ground'
import {media} from './outside/media'
import {models} from './outside/models'
import {shareCards} from './outside/share-cards'
import {shortLinks} from './outside/short-links'
import {smallServices} from './outside/small'
import {staticMaps} from './outside/static-maps'
import {appPage} from './page/app'
import {routesOf} from './pds/proxy'
import {shopPages} from './storefront/shop-pages'
import type {Account} from './world/accounts'
import {settingsFor} from './world/identities'
import {type Size, seedWorld} from './world/seed'
import {type Addresses, type Service, World} from './world/world'

type SandboxOptions = Size & {
  /** The first of five ports in a row (8290); 0 takes free ones. */
  port?: number
  /** The folder of the built app. */
  app?: string
}

const SERVICES: Service[] = ['backend', 'pds', 'network', 'publicAppView', 'appView']

export async function startSandbox({port = 8290, app, ...size}: SandboxOptions = {}) {
  const faults = new Faults()
  const requests: LoggedRequest[] = []
  const apps = SERVICES.map(service => serviceApp(service, faults, requests))
  const [backend, pds, network, publicAppView, appView] = apps
  const listeners = await Promise.all(apps.map((one, index) => listen(one, port && port + index)))
  const addresses = Object.fromEntries(
    SERVICES.map((service, index) => [service, `http://localhost:${listeners[index].port}`]),
  ) as Addresses

  const world = new World(addresses)
  world.written = faults.written
  const settings = settingsFor(addresses)
  const accounts = seedWorld(world, size)
  const realtime = new Realtime(world, listeners[0].server)
  const otherSide = otherSideOf(world)
  const shows = showsOf(world)
  otherSide.start()

  pds.route('/xrpc', xrpc(world, 'pds', [...HOSTING, ...APPVIEW], routesOf(world)))
  network.route('/xrpc', xrpc(world, 'network', [...HOSTING, ...APPVIEW], routesOf(world)))
  publicAppView.route('/xrpc', xrpc(world, 'publicAppView', APPVIEW))
  publicAppView.route('/', shortLinks(addresses.publicAppView))
  appView.route('/xrpc', xrpc(world, 'appView', APPVIEW))
  backend.route('/', films(world))
  backend.route('/xrpc', xrpc(world, 'backend', BACKEND_METHODS))
  for (const [name, routes] of Object.entries(BACKEND)) {
    backend.route(`/api/v1/${name}`, routes(world, realtime))
  }

  backend.route('/api/storefront', storefront(world))

  backend.route(
    '/_sandbox',
    controls({
      faults,
      requests,
      outbox: world.outbox,
      accounts,
      realtime,
      diary: diaryOf(world),
      purse: purseOf(world),
      appStore: storeOf(world),
      road: roadOf(world),
      studio: studioOf(world),
      chips: chipsOf(world),
      rooms: roomsOf(world),
      otherSide,
      actInKitchens: act => actInKitchens(world, act),
      visitors: visitorsOf(world),
      library: moodsOf(world),
      plans: plansOf(world),
    }),
  )
  backend.route('/', smallServices())
  backend.route('/', geocoder())
  backend.route('/', staticMaps())
  backend.route('/', mapGround())
  backend.route('/age-check', ageCheck(world))
  backend.route('/app-store', appStore(world))
  backend.route('/card-processor', cardProcessor(world))
  backend.route('/did', didDirectory(world))
  backend.route('/distribution', distribution(world))
  backend.route('/shop-pages', shopPages(world))
  backend.route('/models', models(addresses.backend))
  backend.route('/gif-search', gifSearch())
  backend.route('/share-card', shareCards(world))
  backend.route('/', media(world))
  backend.route('/', mediaStorage(world))
  if (app) backend.route('/', appPage(app, settings))

  return {
    settings,
    accounts: accounts as Record<string, Account>,
    faults,
    requests,
    outbox: world.outbox,
    pushTokens: pushTokensOf(world),
    diary: diaryOf(world),
    /** Every order that was made. */
    orders: world.market.orders,
    purse: purseOf(world),
    appStore: storeOf(world),
    /** `cards.newsMs` is when the backend hears of a payment. */
    cards: processorOf(world),
    studio: studioOf(world),
    /** What is missing in each video that was cut: it can't be tried by looking at it. */
    renders: rendersOf(world),
    /** In every shop right now: `areComing` lets one more in with each question. */
    visitors: visitorsOf(world),
    guides: guidesOf(world),
    road: roadOf(world),
    kitchens: kitchensOf(world),
    actInKitchens: (act: KitchenAct) => actInKitchens(world, act),
    /** Names that shops have of their own: `domains.nextFault` lets the next check fail. */
    domains: domainsOf(world),
    /** Its sounds can break off, and links to bought files run out. */
    library: moodsOf(world),
    /** What creators have planned to post: `plans.comes(id)` makes a post's time now. */
    plans: plansOf(world),
    /** What the games' players own: `chips.isMissing` is a backend without the service. */
    chips: chipsOf(world),
    /** Rooms that people host. */
    rooms: roomsOf(world),
    /** The tables that the backend runs. */
    sigTables: sigTablesOf(world),
    mariassTables: mariassTablesOf(world),
    /** Everybody who acts by themselves: `stop()` it, and take their steps by hand. */
    otherSide,
    realtime,
    /** Everything on air: `shows.lines.cut(did)` is a tunnel. */
    shows,
    /** The address of the app's page. */
    address: addresses.backend,
    async close() {
      // A phone that is still open dials again at once, and its new line would never end.
      for (const {server} of listeners) server.close()
      otherSide.stop()
      shows.close()
      roomsOf(world).close()
      sigTablesOf(world).closeAll()
      mariassTablesOf(world).closeAll()
      for (const {server} of listeners) server.closeAllConnections()
      await realtime.close()
    },
  }
}

export type Sandbox = Awaited<ReturnType<typeof startSandbox>>

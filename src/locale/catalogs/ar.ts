// Written by `npm run texts`.
import {messages as components} from './components/ar.po'
import {messages as core} from './core/ar.po'
import {messages as screensAccount} from './screens/account/ar.po'
import {messages as screensAssistant} from './screens/assistant/ar.po'
import {messages as screensBookings} from './screens/bookings/ar.po'
import {messages as screensBusiness} from './screens/business/ar.po'
import {messages as screensCalls} from './screens/calls/ar.po'
import {messages as screensComposer} from './screens/composer/ar.po'
import {messages as screensDistribution} from './screens/distribution/ar.po'
import {messages as screensDrellin} from './screens/drellin/ar.po'
import {messages as screensFeeds} from './screens/feeds/ar.po'
import {messages as screensFood} from './screens/food/ar.po'
import {messages as screensGallery} from './screens/gallery/ar.po'
import {messages as screensGames} from './screens/games/ar.po'
import {messages as screensGuides} from './screens/guides/ar.po'
import {messages as screensHome} from './screens/home/ar.po'
import {messages as screensLibrary} from './screens/library/ar.po'
import {messages as screensLists} from './screens/lists/ar.po'
import {messages as screensLive} from './screens/live/ar.po'
import {messages as screensMariass} from './screens/mariass/ar.po'
import {messages as screensMessages} from './screens/messages/ar.po'
import {messages as screensModeration} from './screens/moderation/ar.po'
import {messages as screensMoney} from './screens/money/ar.po'
import {messages as screensNotifications} from './screens/notifications/ar.po'
import {messages as screensOrders} from './screens/orders/ar.po'
import {messages as screensPeople} from './screens/people/ar.po'
import {messages as screensPosts} from './screens/posts/ar.po'
import {messages as screensQuotes} from './screens/quotes/ar.po'
import {messages as screensRides} from './screens/rides/ar.po'
import {messages as screensRonda} from './screens/ronda/ar.po'
import {messages as screensSearch} from './screens/search/ar.po'
import {messages as screensSettings} from './screens/settings/ar.po'
import {messages as screensShop} from './screens/shop/ar.po'
import {messages as screensStarterPacks} from './screens/starter-packs/ar.po'
import {messages as screensStays} from './screens/stays/ar.po'
import {messages as screensStories} from './screens/stories/ar.po'
import {messages as screensStudio} from './screens/studio/ar.po'
import {messages as screensSubscriptions} from './screens/subscriptions/ar.po'
import {messages as screensTeam} from './screens/team/ar.po'
import {messages as screensVideoEditor} from './screens/video-editor/ar.po'
import {messages as screensVideos} from './screens/videos/ar.po'
import {messages as screensVoz} from './screens/voz/ar.po'
import {messages as screensWebStore} from './screens/web-store/ar.po'
import {messages as shell} from './shell/ar.po'

/**
 * Joins the Arabic catalogues of all the areas into one flat object, so a message can be looked up
 * without knowing which area it came from. The spread is shallow and the order counts: where two
 * catalogues share a key, the later one wins, so an entry in core gives way to the same key in
 * screensShop, and shell has the last word. Keys with equal translations are unaffected by the
 * order. A .po file is not a JavaScript module, so the imports above rely on a build step that
 * turns each into one that exports messages.
 */
export const messages = {
  ...components,
  ...core,
  ...screensAccount,
  ...screensAssistant,
  ...screensBookings,
  ...screensBusiness,
  ...screensCalls,
  ...screensComposer,
  ...screensDistribution,
  ...screensDrellin,
  ...screensFeeds,
  ...screensFood,
  ...screensGallery,
  ...screensGames,
  ...screensGuides,
  ...screensHome,
  ...screensLibrary,
  ...screensLists,
  ...screensLive,
  ...screensMariass,
  ...screensMessages,
  ...screensModeration,
  ...screensMoney,
  ...screensNotifications,
  ...screensOrders,
  ...screensPeople,
  ...screensPosts,
  ...screensQuotes,
  ...screensRides,
  ...screensRonda,
  ...screensSearch,
  ...screensSettings,
  ...screensShop,
  ...screensStarterPacks,
  ...screensStays,
  ...screensStories,
  ...screensStudio,
  ...screensSubscriptions,
  ...screensTeam,
  ...screensVideoEditor,
  ...screensVideos,
  ...screensVoz,
  ...screensWebStore,
  ...shell,
}

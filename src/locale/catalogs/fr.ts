// Written by `npm run texts`.
import {messages as components} from './components/fr.po'
import {messages as core} from './core/fr.po'
import {messages as screensAccount} from './screens/account/fr.po'
import {messages as screensAssistant} from './screens/assistant/fr.po'
import {messages as screensBookings} from './screens/bookings/fr.po'
import {messages as screensBusiness} from './screens/business/fr.po'
import {messages as screensCalls} from './screens/calls/fr.po'
import {messages as screensComposer} from './screens/composer/fr.po'
import {messages as screensDistribution} from './screens/distribution/fr.po'
import {messages as screensDrellin} from './screens/drellin/fr.po'
import {messages as screensFeeds} from './screens/feeds/fr.po'
import {messages as screensFood} from './screens/food/fr.po'
import {messages as screensGallery} from './screens/gallery/fr.po'
import {messages as screensGames} from './screens/games/fr.po'
import {messages as screensGuides} from './screens/guides/fr.po'
import {messages as screensHome} from './screens/home/fr.po'
import {messages as screensLibrary} from './screens/library/fr.po'
import {messages as screensLists} from './screens/lists/fr.po'
import {messages as screensLive} from './screens/live/fr.po'
import {messages as screensMariass} from './screens/mariass/fr.po'
import {messages as screensMessages} from './screens/messages/fr.po'
import {messages as screensModeration} from './screens/moderation/fr.po'
import {messages as screensMoney} from './screens/money/fr.po'
import {messages as screensNotifications} from './screens/notifications/fr.po'
import {messages as screensOrders} from './screens/orders/fr.po'
import {messages as screensPeople} from './screens/people/fr.po'
import {messages as screensPosts} from './screens/posts/fr.po'
import {messages as screensQuotes} from './screens/quotes/fr.po'
import {messages as screensRides} from './screens/rides/fr.po'
import {messages as screensRonda} from './screens/ronda/fr.po'
import {messages as screensSearch} from './screens/search/fr.po'
import {messages as screensSettings} from './screens/settings/fr.po'
import {messages as screensShop} from './screens/shop/fr.po'
import {messages as screensStarterPacks} from './screens/starter-packs/fr.po'
import {messages as screensStays} from './screens/stays/fr.po'
import {messages as screensStories} from './screens/stories/fr.po'
import {messages as screensStudio} from './screens/studio/fr.po'
import {messages as screensSubscriptions} from './screens/subscriptions/fr.po'
import {messages as screensTeam} from './screens/team/fr.po'
import {messages as screensVideoEditor} from './screens/video-editor/fr.po'
import {messages as screensVideos} from './screens/videos/fr.po'
import {messages as screensVoz} from './screens/voz/fr.po'
import {messages as screensWebStore} from './screens/web-store/fr.po'
import {messages as shell} from './shell/fr.po'

/**
 * The French counterpart, with the same areas in the same order as the Arabic one, so a key that
 * occurs in several areas is settled by the same area in both languages. A new area needs both its
 * import and its spread here: with the import alone, its messages would not reach the joined
 * object. The imports are static, so loading this module loads the French texts of every listed
 * area together, and not screen by screen. The result is a new object; the catalogues it is built
 * from are not changed.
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

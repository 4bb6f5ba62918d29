// Written by `npm run texts`.
import {messages as components} from './components/fr.po'
import {messages as core} from './core/fr.po'
import {messages as screensAccountState} from './screens/AccountState/fr.po'
import {messages as screensAffiliates} from './screens/Affiliates/fr.po'
import {messages as screensAnalytics} from './screens/Analytics/fr.po'
import {messages as screensAsk} from './screens/Ask/fr.po'
import {messages as screensBasket} from './screens/Basket/fr.po'
import {messages as screensBookingProfile} from './screens/BookingProfile/fr.po'
import {messages as screensBookings} from './screens/Bookings/fr.po'
import {messages as screensBookmarks} from './screens/Bookmarks/fr.po'
import {messages as screensBookService} from './screens/BookService/fr.po'
import {messages as screensBroadcastChannels} from './screens/BroadcastChannels/fr.po'
import {messages as screensBuildStorefront} from './screens/BuildStorefront/fr.po'
import {messages as screensCalls} from './screens/Calls/fr.po'
import {messages as screensCheckout} from './screens/Checkout/fr.po'
import {messages as screensCloseFriends} from './screens/CloseFriends/fr.po'
import {messages as screensCollections} from './screens/Collections/fr.po'
import {messages as screensComposer} from './screens/Composer/fr.po'
import {messages as screensCourier} from './screens/Courier/fr.po'
import {messages as screensCustomers} from './screens/Customers/fr.po'
import {messages as screensDiscounts} from './screens/Discounts/fr.po'
import {messages as screensDispute} from './screens/Dispute/fr.po'
import {messages as screensDistribution} from './screens/Distribution/fr.po'
import {messages as screensDraftOrders} from './screens/DraftOrders/fr.po'
import {messages as screensDrellin} from './screens/Drellin/fr.po'
import {messages as screensFeed} from './screens/Feed/fr.po'
import {messages as screensFeeds} from './screens/Feeds/fr.po'
import {messages as screensFindContacts} from './screens/FindContacts/fr.po'
import {messages as screensGallery} from './screens/Gallery/fr.po'
import {messages as screensGames} from './screens/Games/fr.po'
import {messages as screensGettingPaid} from './screens/GettingPaid/fr.po'
import {messages as screensGuide} from './screens/Guide/fr.po'
import {messages as screensHome} from './screens/Home/fr.po'
import {messages as screensHours} from './screens/Hours/fr.po'
import {messages as screensIdentityVerification} from './screens/IdentityVerification/fr.po'
import {messages as screensKitchen} from './screens/Kitchen/fr.po'
import {messages as screensLibrary} from './screens/Library/fr.po'
import {messages as screensLibraryDocument} from './screens/LibraryDocument/fr.po'
import {messages as screensListingEditor} from './screens/ListingEditor/fr.po'
import {messages as screensLists} from './screens/Lists/fr.po'
import {messages as screensLive} from './screens/Live/fr.po'
import {messages as screensLoggedOut} from './screens/LoggedOut/fr.po'
import {messages as screensLogin} from './screens/Login/fr.po'
import {messages as screensManualPayout} from './screens/ManualPayout/fr.po'
import {messages as screensMariass} from './screens/Mariass/fr.po'
import {messages as screensMarket} from './screens/Market/fr.po'
import {messages as screensMenu} from './screens/Menu/fr.po'
import {messages as screensMessages} from './screens/Messages/fr.po'
import {messages as screensMirvakPay} from './screens/MirvakPay/fr.po'
import {messages as screensModeration} from './screens/Moderation/fr.po'
import {messages as screensMoney} from './screens/Money/fr.po'
import {messages as screensMyAvailability} from './screens/MyAvailability/fr.po'
import {messages as screensMyBooking} from './screens/MyBooking/fr.po'
import {messages as screensMyQuotes} from './screens/MyQuotes/fr.po'
import {messages as screensMySubscriptions} from './screens/MySubscriptions/fr.po'
import {messages as screensNewProject} from './screens/NewProject/fr.po'
import {messages as screensNotifications} from './screens/Notifications/fr.po'
import {messages as screensOnboarding} from './screens/Onboarding/fr.po'
import {messages as screensOrderConfirmation} from './screens/OrderConfirmation/fr.po'
import {messages as screensOrderDesk} from './screens/OrderDesk/fr.po'
import {messages as screensOrderDetail} from './screens/OrderDetail/fr.po'
import {messages as screensOrders} from './screens/Orders/fr.po'
import {messages as screensPayoutHistory} from './screens/PayoutHistory/fr.po'
import {messages as screensPlaylists} from './screens/Playlists/fr.po'
import {messages as screensPostPeople} from './screens/PostPeople/fr.po'
import {messages as screensPostThread} from './screens/PostThread/fr.po'
import {messages as screensProduct} from './screens/Product/fr.po'
import {messages as screensProductReviews} from './screens/ProductReviews/fr.po'
import {messages as screensProducts} from './screens/Products/fr.po'
import {messages as screensProfile} from './screens/Profile/fr.po'
import {messages as screensProfileFeed} from './screens/ProfileFeed/fr.po'
import {messages as screensProfileFollows} from './screens/ProfileFollows/fr.po'
import {messages as screensProfileList} from './screens/ProfileList/fr.po'
import {messages as screensProfileViewers} from './screens/ProfileViewers/fr.po'
import {messages as screensPurchases} from './screens/Purchases/fr.po'
import {messages as screensReturns} from './screens/Returns/fr.po'
import {messages as screensRonda} from './screens/Ronda/fr.po'
import {messages as screensSaleDetail} from './screens/SaleDetail/fr.po'
import {messages as screensSales} from './screens/Sales/fr.po'
import {messages as screensSavedAddresses} from './screens/SavedAddresses/fr.po'
import {messages as screensSavedFeeds} from './screens/SavedFeeds/fr.po'
import {messages as screensSchedule} from './screens/Schedule/fr.po'
import {messages as screensScheduledPosts} from './screens/ScheduledPosts/fr.po'
import {messages as screensSearch} from './screens/Search/fr.po'
import {messages as screensSearchResults} from './screens/SearchResults/fr.po'
import {messages as screensSellerOnboarding} from './screens/SellerOnboarding/fr.po'
import {messages as screensSellerQuotes} from './screens/SellerQuotes/fr.po'
import {messages as screensService} from './screens/Service/fr.po'
import {messages as screensServiceEditor} from './screens/ServiceEditor/fr.po'
import {messages as screensServices} from './screens/Services/fr.po'
import {messages as screensSettings} from './screens/Settings/fr.po'
import {messages as screensShippingZones} from './screens/ShippingZones/fr.po'
import {messages as screensShop} from './screens/Shop/fr.po'
import {messages as screensShopHome} from './screens/ShopHome/fr.po'
import {messages as screensShopProfile} from './screens/ShopProfile/fr.po'
import {messages as screensSignup} from './screens/Signup/fr.po'
import {messages as screensStarterPack} from './screens/StarterPack/fr.po'
import {messages as screensStarterPackWizard} from './screens/StarterPackWizard/fr.po'
import {messages as screensStitch} from './screens/Stitch/fr.po'
import {messages as screensStock} from './screens/Stock/fr.po'
import {messages as screensStore} from './screens/Store/fr.po'
import {messages as screensStorefrontAnalytics} from './screens/StorefrontAnalytics/fr.po'
import {messages as screensStorefrontBuilder} from './screens/StorefrontBuilder/fr.po'
import {messages as screensStorefrontDomains} from './screens/StorefrontDomains/fr.po'
import {messages as screensStorefrontLook} from './screens/StorefrontLook/fr.po'
import {messages as screensStorefrontThemes} from './screens/StorefrontThemes/fr.po'
import {messages as screensStorefrontWindow} from './screens/StorefrontWindow/fr.po'
import {messages as screensStoryCamera} from './screens/StoryCamera/fr.po'
import {messages as screensStoryViewer} from './screens/StoryViewer/fr.po'
import {messages as screensStudioHome} from './screens/StudioHome/fr.po'
import {messages as screensStudioTabs} from './screens/StudioTabs/fr.po'
import {messages as screensStudioWorkspace} from './screens/StudioWorkspace/fr.po'
import {messages as screensTeam} from './screens/Team/fr.po'
import {messages as screensToday} from './screens/Today/fr.po'
import {messages as screensTopic} from './screens/Topic/fr.po'
import {messages as screensVerificationRequest} from './screens/VerificationRequest/fr.po'
import {messages as screensVideoCover} from './screens/VideoCover/fr.po'
import {messages as screensVideoEditor} from './screens/VideoEditor/fr.po'
import {messages as screensVideoFeed} from './screens/VideoFeed/fr.po'
import {messages as screensVoz} from './screens/Voz/fr.po'
import {messages as screensWallet} from './screens/Wallet/fr.po'
import {messages as screensYou} from './screens/You/fr.po'
import {messages as shell} from './shell/fr.po'

export const messages = {
  ...components,
  ...core,
  ...screensAccountState,
  ...screensAffiliates,
  ...screensAnalytics,
  ...screensAsk,
  ...screensBasket,
  ...screensBookingProfile,
  ...screensBookings,
  ...screensBookmarks,
  ...screensBookService,
  ...screensBroadcastChannels,
  ...screensBuildStorefront,
  ...screensCalls,
  ...screensCheckout,
  ...screensCloseFriends,
  ...screensCollections,
  ...screensComposer,
  ...screensCourier,
  ...screensCustomers,
  ...screensDiscounts,
  ...screensDispute,
  ...screensDistribution,
  ...screensDraftOrders,
  ...screensDrellin,
  ...screensFeed,
  ...screensFeeds,
  ...screensFindContacts,
  ...screensGallery,
  ...screensGames,
  ...screensGettingPaid,
  ...screensGuide,
  ...screensHome,
  ...screensHours,
  ...screensIdentityVerification,
  ...screensKitchen,
  ...screensLibrary,
  ...screensLibraryDocument,
  ...screensListingEditor,
  ...screensLists,
  ...screensLive,
  ...screensLoggedOut,
  ...screensLogin,
  ...screensManualPayout,
  ...screensMariass,
  ...screensMarket,
  ...screensMenu,
  ...screensMessages,
  ...screensMirvakPay,
  ...screensModeration,
  ...screensMoney,
  ...screensMyAvailability,
  ...screensMyBooking,
  ...screensMyQuotes,
  ...screensMySubscriptions,
  ...screensNewProject,
  ...screensNotifications,
  ...screensOnboarding,
  ...screensOrderConfirmation,
  ...screensOrderDesk,
  ...screensOrderDetail,
  ...screensOrders,
  ...screensPayoutHistory,
  ...screensPlaylists,
  ...screensPostPeople,
  ...screensPostThread,
  ...screensProduct,
  ...screensProductReviews,
  ...screensProducts,
  ...screensProfile,
  ...screensProfileFeed,
  ...screensProfileFollows,
  ...screensProfileList,
  ...screensProfileViewers,
  ...screensPurchases,
  ...screensReturns,
  ...screensRonda,
  ...screensSaleDetail,
  ...screensSales,
  ...screensSavedAddresses,
  ...screensSavedFeeds,
  ...screensSchedule,
  ...screensScheduledPosts,
  ...screensSearch,
  ...screensSearchResults,
  ...screensSellerOnboarding,
  ...screensSellerQuotes,
  ...screensService,
  ...screensServiceEditor,
  ...screensServices,
  ...screensSettings,
  ...screensShippingZones,
  ...screensShop,
  ...screensShopHome,
  ...screensShopProfile,
  ...screensSignup,
  ...screensStarterPack,
  ...screensStarterPackWizard,
  ...screensStitch,
  ...screensStock,
  ...screensStore,
  ...screensStorefrontAnalytics,
  ...screensStorefrontBuilder,
  ...screensStorefrontDomains,
  ...screensStorefrontLook,
  ...screensStorefrontThemes,
  ...screensStorefrontWindow,
  ...screensStoryCamera,
  ...screensStoryViewer,
  ...screensStudioHome,
  ...screensStudioTabs,
  ...screensStudioWorkspace,
  ...screensTeam,
  ...screensToday,
  ...screensTopic,
  ...screensVerificationRequest,
  ...screensVideoCover,
  ...screensVideoEditor,
  ...screensVideoFeed,
  ...screensVoz,
  ...screensWallet,
  ...screensYou,
  ...shell,
}

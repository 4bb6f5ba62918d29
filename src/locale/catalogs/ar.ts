// Written by `npm run texts`.
import {messages as components} from './components/ar.po'
import {messages as core} from './core/ar.po'
import {messages as screensAccountState} from './screens/AccountState/ar.po'
import {messages as screensAffiliates} from './screens/Affiliates/ar.po'
import {messages as screensAnalytics} from './screens/Analytics/ar.po'
import {messages as screensAsk} from './screens/Ask/ar.po'
import {messages as screensBasket} from './screens/Basket/ar.po'
import {messages as screensBookingProfile} from './screens/BookingProfile/ar.po'
import {messages as screensBookings} from './screens/Bookings/ar.po'
import {messages as screensBookmarks} from './screens/Bookmarks/ar.po'
import {messages as screensBookService} from './screens/BookService/ar.po'
import {messages as screensBroadcastChannels} from './screens/BroadcastChannels/ar.po'
import {messages as screensBuildStorefront} from './screens/BuildStorefront/ar.po'
import {messages as screensCalls} from './screens/Calls/ar.po'
import {messages as screensCheckout} from './screens/Checkout/ar.po'
import {messages as screensCloseFriends} from './screens/CloseFriends/ar.po'
import {messages as screensCollections} from './screens/Collections/ar.po'
import {messages as screensComposer} from './screens/Composer/ar.po'
import {messages as screensCourier} from './screens/Courier/ar.po'
import {messages as screensCustomers} from './screens/Customers/ar.po'
import {messages as screensDiscounts} from './screens/Discounts/ar.po'
import {messages as screensDispute} from './screens/Dispute/ar.po'
import {messages as screensDistribution} from './screens/Distribution/ar.po'
import {messages as screensDraftOrders} from './screens/DraftOrders/ar.po'
import {messages as screensDrellin} from './screens/Drellin/ar.po'
import {messages as screensFeed} from './screens/Feed/ar.po'
import {messages as screensFeeds} from './screens/Feeds/ar.po'
import {messages as screensFindContacts} from './screens/FindContacts/ar.po'
import {messages as screensGallery} from './screens/Gallery/ar.po'
import {messages as screensGames} from './screens/Games/ar.po'
import {messages as screensGettingPaid} from './screens/GettingPaid/ar.po'
import {messages as screensGuide} from './screens/Guide/ar.po'
import {messages as screensHome} from './screens/Home/ar.po'
import {messages as screensHours} from './screens/Hours/ar.po'
import {messages as screensIdentityVerification} from './screens/IdentityVerification/ar.po'
import {messages as screensKitchen} from './screens/Kitchen/ar.po'
import {messages as screensLibrary} from './screens/Library/ar.po'
import {messages as screensLibraryDocument} from './screens/LibraryDocument/ar.po'
import {messages as screensListingEditor} from './screens/ListingEditor/ar.po'
import {messages as screensLists} from './screens/Lists/ar.po'
import {messages as screensLive} from './screens/Live/ar.po'
import {messages as screensLoggedOut} from './screens/LoggedOut/ar.po'
import {messages as screensLogin} from './screens/Login/ar.po'
import {messages as screensManualPayout} from './screens/ManualPayout/ar.po'
import {messages as screensMariass} from './screens/Mariass/ar.po'
import {messages as screensMarket} from './screens/Market/ar.po'
import {messages as screensMenu} from './screens/Menu/ar.po'
import {messages as screensMessages} from './screens/Messages/ar.po'
import {messages as screensMirvakPay} from './screens/MirvakPay/ar.po'
import {messages as screensModeration} from './screens/Moderation/ar.po'
import {messages as screensMoney} from './screens/Money/ar.po'
import {messages as screensMyAvailability} from './screens/MyAvailability/ar.po'
import {messages as screensMyBooking} from './screens/MyBooking/ar.po'
import {messages as screensMyQuotes} from './screens/MyQuotes/ar.po'
import {messages as screensMySubscriptions} from './screens/MySubscriptions/ar.po'
import {messages as screensNewProject} from './screens/NewProject/ar.po'
import {messages as screensNotifications} from './screens/Notifications/ar.po'
import {messages as screensOnboarding} from './screens/Onboarding/ar.po'
import {messages as screensOrderConfirmation} from './screens/OrderConfirmation/ar.po'
import {messages as screensOrderDesk} from './screens/OrderDesk/ar.po'
import {messages as screensOrderDetail} from './screens/OrderDetail/ar.po'
import {messages as screensOrders} from './screens/Orders/ar.po'
import {messages as screensPayoutHistory} from './screens/PayoutHistory/ar.po'
import {messages as screensPlaylists} from './screens/Playlists/ar.po'
import {messages as screensPostPeople} from './screens/PostPeople/ar.po'
import {messages as screensPostThread} from './screens/PostThread/ar.po'
import {messages as screensProduct} from './screens/Product/ar.po'
import {messages as screensProductReviews} from './screens/ProductReviews/ar.po'
import {messages as screensProducts} from './screens/Products/ar.po'
import {messages as screensProfile} from './screens/Profile/ar.po'
import {messages as screensProfileFeed} from './screens/ProfileFeed/ar.po'
import {messages as screensProfileFollows} from './screens/ProfileFollows/ar.po'
import {messages as screensProfileList} from './screens/ProfileList/ar.po'
import {messages as screensProfileViewers} from './screens/ProfileViewers/ar.po'
import {messages as screensPurchases} from './screens/Purchases/ar.po'
import {messages as screensReturns} from './screens/Returns/ar.po'
import {messages as screensRonda} from './screens/Ronda/ar.po'
import {messages as screensSaleDetail} from './screens/SaleDetail/ar.po'
import {messages as screensSales} from './screens/Sales/ar.po'
import {messages as screensSavedAddresses} from './screens/SavedAddresses/ar.po'
import {messages as screensSavedFeeds} from './screens/SavedFeeds/ar.po'
import {messages as screensSchedule} from './screens/Schedule/ar.po'
import {messages as screensScheduledPosts} from './screens/ScheduledPosts/ar.po'
import {messages as screensSearch} from './screens/Search/ar.po'
import {messages as screensSearchResults} from './screens/SearchResults/ar.po'
import {messages as screensSellerOnboarding} from './screens/SellerOnboarding/ar.po'
import {messages as screensSellerQuotes} from './screens/SellerQuotes/ar.po'
import {messages as screensService} from './screens/Service/ar.po'
import {messages as screensServiceEditor} from './screens/ServiceEditor/ar.po'
import {messages as screensServices} from './screens/Services/ar.po'
import {messages as screensSettings} from './screens/Settings/ar.po'
import {messages as screensShippingZones} from './screens/ShippingZones/ar.po'
import {messages as screensShop} from './screens/Shop/ar.po'
import {messages as screensShopHome} from './screens/ShopHome/ar.po'
import {messages as screensShopProfile} from './screens/ShopProfile/ar.po'
import {messages as screensSignup} from './screens/Signup/ar.po'
import {messages as screensStarterPack} from './screens/StarterPack/ar.po'
import {messages as screensStarterPackWizard} from './screens/StarterPackWizard/ar.po'
import {messages as screensStitch} from './screens/Stitch/ar.po'
import {messages as screensStock} from './screens/Stock/ar.po'
import {messages as screensStore} from './screens/Store/ar.po'
import {messages as screensStorefrontAnalytics} from './screens/StorefrontAnalytics/ar.po'
import {messages as screensStorefrontBuilder} from './screens/StorefrontBuilder/ar.po'
import {messages as screensStorefrontDomains} from './screens/StorefrontDomains/ar.po'
import {messages as screensStorefrontLook} from './screens/StorefrontLook/ar.po'
import {messages as screensStorefrontThemes} from './screens/StorefrontThemes/ar.po'
import {messages as screensStorefrontWindow} from './screens/StorefrontWindow/ar.po'
import {messages as screensStoryCamera} from './screens/StoryCamera/ar.po'
import {messages as screensStoryViewer} from './screens/StoryViewer/ar.po'
import {messages as screensStudioHome} from './screens/StudioHome/ar.po'
import {messages as screensStudioTabs} from './screens/StudioTabs/ar.po'
import {messages as screensStudioWorkspace} from './screens/StudioWorkspace/ar.po'
import {messages as screensTeam} from './screens/Team/ar.po'
import {messages as screensToday} from './screens/Today/ar.po'
import {messages as screensTopic} from './screens/Topic/ar.po'
import {messages as screensVerificationRequest} from './screens/VerificationRequest/ar.po'
import {messages as screensVideoCover} from './screens/VideoCover/ar.po'
import {messages as screensVideoEditor} from './screens/VideoEditor/ar.po'
import {messages as screensVideoFeed} from './screens/VideoFeed/ar.po'
import {messages as screensVoz} from './screens/Voz/ar.po'
import {messages as screensWallet} from './screens/Wallet/ar.po'
import {messages as screensYou} from './screens/You/ar.po'
import {messages as shell} from './shell/ar.po'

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

/*
 * Maps route names to the screens that can be shown inside a pane, and answers whether a route is
 * among them. Each import sits inside a function, so it runs only when that function is called.
 * The room lookup asks isEmbedded before it builds a pane for a route, and EmbeddedScreen takes
 * the component from screenIn. A page added to a room therefore needs an entry here too, or its
 * pane stays empty.
 */
import type {ComponentType} from 'react'
import {late, type Preloaded} from '@/components/late'
import type {TabScreenProps} from '@/components/studio/tabbed-hub/TabSlot'
import type {RouteName} from '@/state/shell/routes/table'

/**
 * A screen that takes the tab props and also carries preload, which EmbeddedScreen calls before it
 * retries.
 */
type Screen = ComponentType<TabScreenProps> & Preloaded

/** What the workspace shows under its own header. Every other page opens by itself. */
export const PANE_SCREENS = {
  Sales: late(() => import('@/screens/orders/Sales/SalesScreen'), 'SalesScreen'),
  OrdersCommand: late(
    () => import('@/screens/orders/OrderDesk/OrdersCommandScreen'),
    'OrdersCommandScreen',
  ),
  ReturnsManagement: late(
    () => import('@/screens/orders/Returns/ReturnsManagementScreen'),
    'ReturnsManagementScreen',
  ),
  DraftOrders: late(
    () => import('@/screens/orders/DraftOrders/DraftOrdersScreen'),
    'DraftOrdersScreen',
  ),
  Customers: late(
    () => import('@/screens/orders/Customers/CustomerListScreen'),
    'CustomerListScreen',
  ),
  Products: late(
    () => import('@/screens/shop/Products/ProductsManagerScreen'),
    'ProductsManagerScreen',
  ),
  Inventory: late(
    () => import('@/screens/shop/Stock/InventoryCommandScreen'),
    'InventoryCommandScreen',
  ),
  ManageCollections: late(
    () => import('@/screens/shop/Collections/ManageCollectionsScreen'),
    'ManageCollectionsScreen',
  ),
  Discounts: late(
    () => import('@/screens/shop/Discounts/DiscountManagementScreen'),
    'DiscountManagementScreen',
  ),
  TeamRoom: late(() => import('@/screens/team/TeamRoomScreen'), 'TeamRoomScreen'),
  AffiliateApplications: late(
    () => import('@/screens/shop/Affiliates/AffiliateApplicationsScreen'),
    'AffiliateApplicationsScreen',
  ),
  Analytics: late(
    () => import('@/screens/studio/Analytics/StoreAnalyticsScreen'),
    'StoreAnalyticsScreen',
  ),
  ContentAttribution: late(
    () => import('@/screens/studio/Analytics/ContentAttributionScreen'),
    'ContentAttributionScreen',
  ),
  StoreSettings: late(
    () => import('@/screens/shop/ShopProfile/ShopProfileScreen'),
    'ShopProfileScreen',
  ),
  StorefrontWindow: late(
    () => import('@/screens/web-store/StorefrontWindow/WindowScreen'),
    'WindowScreen',
  ),
  StorefrontBuilder: late(
    () => import('@/screens/web-store/StorefrontBuilder/StorefrontBuilderScreen'),
    'StorefrontBuilderScreen',
  ),
  StorefrontThemes: late(
    () => import('@/screens/web-store/StorefrontThemes/ThemesScreen'),
    'ThemesScreen',
  ),
  StorefrontDomains: late(
    () => import('@/screens/web-store/StorefrontDomains/DomainsScreen'),
    'DomainsScreen',
  ),
  StorefrontAnalytics: late(
    () => import('@/screens/web-store/StorefrontAnalytics/StorefrontAnalyticsScreen'),
    'StorefrontAnalyticsScreen',
  ),
} satisfies {[Name in RouteName]?: unknown}

/**
 * Tests own keys only, so names inherited from Object.prototype, such as "toString", don't count
 * as pages.
 */
export const isEmbedded = (route: RouteName) => Object.hasOwn(PANE_SCREENS, route)

/**
 * Undefined for a route outside the table, which callers have to handle. The cast through unknown
 * switches off checking of each screen's own props, so whatever is listed above must work with
 * just the route and navigation that EmbeddedScreen passes.
 */
export const screenIn = (route: RouteName) =>
  isEmbedded(route)
    ? (PANE_SCREENS[route as keyof typeof PANE_SCREENS] as unknown as Screen)
    : undefined

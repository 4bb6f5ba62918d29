/*
 * Lists the routes whose screens open inside the workspace, each with a dynamic import and the
 * name of the export to take from that module. Both helpers rest on this one table: `isEmbedded`
 * asks whether a route is a key of it, and `screenIn` uses that answer before it reads the entry.
 * A route that isn't listed gives false from the one and undefined from the other.
 */
import type {ComponentType} from 'react'
import {late, type Preloaded} from '@/components/late'
import type {TabScreenProps} from '@/components/tabbed-hub/TabSlot'
import type {RouteName} from '@/state/shell/routes/table'

/**
 * The one shape that `screenIn` hands out, whichever entry it reads.
 */
type Screen = ComponentType<TabScreenProps> & Preloaded

/** What the workspace shows under its own header. Every other page opens by itself. */
export const PANE_SCREENS = {
  Sales: late(() => import('@/screens/Sales/SalesScreen'), 'SalesScreen'),
  OrdersCommand: late(
    () => import('@/screens/OrderDesk/OrdersCommandScreen'),
    'OrdersCommandScreen',
  ),
  ReturnsManagement: late(
    () => import('@/screens/Returns/ReturnsManagementScreen'),
    'ReturnsManagementScreen',
  ),
  DraftOrders: late(() => import('@/screens/DraftOrders/DraftOrdersScreen'), 'DraftOrdersScreen'),
  Customers: late(() => import('@/screens/Customers/CustomerListScreen'), 'CustomerListScreen'),
  Products: late(() => import('@/screens/Products/ProductsManagerScreen'), 'ProductsManagerScreen'),
  Inventory: late(() => import('@/screens/Stock/InventoryCommandScreen'), 'InventoryCommandScreen'),
  ManageCollections: late(
    () => import('@/screens/Collections/ManageCollectionsScreen'),
    'ManageCollectionsScreen',
  ),
  Discounts: late(
    () => import('@/screens/Discounts/DiscountManagementScreen'),
    'DiscountManagementScreen',
  ),
  TeamRoom: late(() => import('@/screens/Team/TeamRoomScreen'), 'TeamRoomScreen'),
  AffiliateApplications: late(
    () => import('@/screens/Affiliates/AffiliateApplicationsScreen'),
    'AffiliateApplicationsScreen',
  ),
  Analytics: late(() => import('@/screens/Analytics/StoreAnalyticsScreen'), 'StoreAnalyticsScreen'),
  ContentAttribution: late(
    () => import('@/screens/Analytics/ContentAttributionScreen'),
    'ContentAttributionScreen',
  ),
  StoreSettings: late(() => import('@/screens/ShopProfile/ShopProfileScreen'), 'ShopProfileScreen'),
  StorefrontWindow: late(() => import('@/screens/StorefrontWindow/WindowScreen'), 'WindowScreen'),
  StorefrontBuilder: late(
    () => import('@/screens/StorefrontBuilder/StorefrontBuilderScreen'),
    'StorefrontBuilderScreen',
  ),
  StorefrontThemes: late(() => import('@/screens/StorefrontThemes/ThemesScreen'), 'ThemesScreen'),
  StorefrontDomains: late(
    () => import('@/screens/StorefrontDomains/DomainsScreen'),
    'DomainsScreen',
  ),
  StorefrontAnalytics: late(
    () => import('@/screens/StorefrontAnalytics/StorefrontAnalyticsScreen'),
    'StorefrontAnalyticsScreen',
  ),
} satisfies {[Name in RouteName]?: unknown}

/**
 * Looks at own keys alone, so an inherited name such as 'toString' doesn't pass for a screen.
 */
export const isEmbedded = (route: RouteName) => Object.hasOwn(PANE_SCREENS, route)

/**
 * `satisfies` checks the route names but keeps each entry's own type, hence the cast to the shared
 * `Screen`. The compiler doesn't check that cast, so a screen added to the table has to accept
 * `TabScreenProps`.
 */
export const screenIn = (route: RouteName) =>
  isEmbedded(route)
    ? (PANE_SCREENS[route as keyof typeof PANE_SCREENS] as unknown as Screen)
    : undefined

/** Where `navigate` finds the seller's orders, also from a page that lies over them. */
export const ORDERS_LIST = ['MessagesTab', {screen: 'Orders', pop: true}] as const

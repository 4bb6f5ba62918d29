import {backTo} from './ref'

/** Shows the seller's orders, also from a page that lies over them. */
export const openOrdersList = () => backTo('MessagesTab', 'Orders')

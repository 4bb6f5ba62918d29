import type {MessageDescriptor} from '@lingui/core'

/** The five tabs, named alike in every layout. */
export type TabRoute = 'HomeTab' | 'MessagesTab' | 'AITab' | 'MarketTab' | 'MyProfileTab'

export interface Row<Params = unknown> {
  title: MessageDescriptor
  /** The address within the app, such as "/profile/:name". The first is the one that is given out. */
  path?: string | string[]
  /** "account": only for who is signed in. "everyone": guests are welcome on the phone, too. */
  access?: 'account' | 'everyone'
  /** The edition that has the screen; the main one if it doesn't say. */
  edition?: 'games' | 'both' | 'older'
  /** Opens in internal builds only, and never from outside. */
  internal?: true
  /** Fills the screen: the bar leaves while it is in front. */
  full?: true
  /** It is shown as the phone is held, also lengthwise. */
  turns?: true
  /** The tab in which a link opens it; "HomeTab" if it doesn't say. */
  tab?: TabRoute
  /** Parameters to try the screen with. */
  sample?: Params
}

type Details<Params> = Omit<Row<Params>, 'title' | 'access'>

const builder =
  (access?: Row['access']) =>
  <Params extends object | undefined = undefined>(
    title: MessageDescriptor,
    details?: Details<Params>,
  ): Row<Params> => ({title, access, ...details})

/** A screen for members; in a wide web layout guests may look at it, too. */
export const page = builder()
/** A screen that shows what belongs to an account. */
export const own = builder('account')
/** A screen that guests may see everywhere. */
export const open = builder('everyone')

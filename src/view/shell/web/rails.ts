/** The rails that stand beside a page in wide windows. A phone has no room for them. */
export const STUDIO_RAIL_WIDTH = 240
export const MESSAGES_RAIL_WIDTH = 360
export const SETTINGS_RAIL_WIDTH = 240

const nothing = () => null
export const StudioRailHost = nothing
export const MessagesRailHost = nothing
export const VornRailHost = nothing
export const SettingsRailHost = nothing

/** Whether a screen is shown beside the studio's rail. */
export const isStudioRouteName = (_name: string) => false

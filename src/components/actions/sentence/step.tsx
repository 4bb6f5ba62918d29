import {createContext, type ReactNode, useContext} from 'react'
import {View, type ViewStyle} from 'react-native'
import {GlassCard} from '@/components/glass/surfaces'

interface Page {
  /** What a step keeps free at its foot. */
  bottom: number
  /** Words are written right below it, and not in the app's bar. */
  hasField?: boolean
}
const OnPage = createContext<Page | null>(null)
OnPage.displayName = 'StepOnPage'

/** The steps below lie on the explore page itself. */
export const StepOnPage = ({children, ...page}: Page & {children?: ReactNode}) => (
  <OnPage value={page}>{children}</OnPage>
)
export const useStepOnPage = () => useContext(OnPage)

interface Props {
  cardStyle?: ViewStyle
  pageStyle?: ViewStyle
  children?: ReactNode
}

/** What a step of a sentence stands on: the page, or elsewhere a card of its own. */
export function StepSurface({cardStyle, pageStyle, children}: Props) {
  if (useStepOnPage()) return <View style={pageStyle}>{children}</View>
  return (
    <GlassCard radius={24}>
      <View style={cardStyle}>{children}</View>
    </GlassCard>
  )
}

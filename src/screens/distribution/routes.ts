import type {NavigatorScreenParams} from '@react-navigation/native'
import {useNavigation} from '@react-navigation/native'
import type {
  NativeStackNavigationProp,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'

/**
 * The area's pages and what they are opened with. Every stack has them all: what one opens stands in the
 * tab in which one is.
 */
export type DistributionRoutes = {
  People: undefined
  PersonDetail: {personId: string}
  /** Registers somebody for this agent, or for oneself. */
  PersonEdit: {targetAgentId?: string} | undefined
  Import: {targetAgentId?: string} | undefined
  Export: undefined
  Settings: undefined
  Agents: undefined
  AgentDetail: {agentId: string}
  /** Without an agent it makes a new one. */
  AgentEdit: {agentId?: string} | undefined
  Metrics: undefined
  More: undefined
  Issues: undefined
  IssueDetail: {issueId: string}
  Offices: undefined
  Neighborhoods: undefined
  /** Opens on this zone. */
  ZoneMap: {zoneId?: string} | undefined
  Rehearsal: undefined
  Maintenance: undefined
}

type Stack = NavigatorScreenParams<DistributionRoutes> | undefined

/** Those who look after agents have a stack for each of these. */
export type DistributionTabs = {
  AgentsTab: Stack
  PeopleTab: Stack
  MetricsTab: Stack
  MoreTab: Stack
}

export const useDistributionNavigation = () =>
  useNavigation<NativeStackNavigationProp<DistributionRoutes>>()

/** What a screen is given: its parameters are in `route.params`. */
export type DistributionScreenProps<Name extends keyof DistributionRoutes> = NativeStackScreenProps<
  DistributionRoutes,
  Name
>

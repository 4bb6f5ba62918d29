import {type DistributionAgent, isAtWork} from '@/lib/distribution/api/types'

/** Who works stands first. Whoever has no name yet comes last. */
export const inOrder = (agents: readonly DistributionAgent[]): DistributionAgent[] =>
  agents.toSorted(
    (one, other) =>
      Number(isAtWork(other)) - Number(isAtWork(one)) ||
      Number(!one.name) - Number(!other.name) ||
      (one.name ?? '').localeCompare(other.name ?? ''),
  )

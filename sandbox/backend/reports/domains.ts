import {didOf} from '../../world/identities'
import {Shelf} from '../../world/market/shelf'
import {perWorld} from '../../world/per-world'

/** From a name that was only added to one on which the shop answers. */
const STEPS = ['pending', 'dns_verified', 'ssl_provisioning', 'active'] as const

interface Domain {
  id: string
  domain: string
  status: (typeof STEPS)[number] | 'failed'
  verificationToken: string
  failureReason?: string
}

const DOMAINS: [domain: string, status: Domain['status'], failureReason?: string][] = [
  ['shop.amina-clay.example', 'active'],
  ['bowls.example.com', 'pending'],
  ['amina.example.org', 'dns_verified'],
  ['clay.example.net', 'ssl_provisioning'],
  ['old-shop.example.com', 'failed', 'The TXT record holds another value.'],
]

/** The addresses of shops beside those that the platform gives them. */
class Domains extends Shelf<Domain> {
  /** Those that are looked at, and what is wrong with them. */
  private readonly checks = new Map<string, {fault?: {reason?: string}}>()
  /** For tests: the next check finds something wrong, and may say what. */
  nextFault?: {reason?: string}

  check(domain: Domain) {
    this.checks.set(domain.id, {fault: this.nextFault})
    this.nextFault = undefined
    Object.assign(domain, {status: 'pending', failureReason: undefined})
  }

  /** What a shop reads of its own. Each reading takes a check on by one step. */
  read(owner: string): Domain[] {
    const own = this.of(owner)
    for (const domain of own) {
      const check = this.checks.get(domain.id)
      if (!check) continue
      if (check.fault) domain.failureReason = check.fault.reason
      domain.status = check.fault ? 'failed' : STEPS[STEPS.indexOf(domain.status as 'pending') + 1]
      if (domain.status === 'failed' || domain.status === 'active') this.checks.delete(domain.id)
    }
    return own
  }
}

export const domainsOf = perWorld(() => {
  const domains = new Domains()
  for (const [at, [domain, status, failureReason]] of [...DOMAINS.entries()].reverse())
    domains.add(didOf('amina'), {
      id: `domain-${at + 1}`,
      domain,
      status,
      failureReason,
      verificationToken: `mirvak-${(at + 1) * 48_271}`,
    })
  return domains
})

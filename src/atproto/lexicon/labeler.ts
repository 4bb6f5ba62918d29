/*
 * Describes labeling services: the record an account publishes to offer one, and the two views in
 * which `getServices` returns it. The basic view covers identity and likes; the detailed view adds
 * the policies and the kinds of report the service takes.
 */
import type {ProfileView} from './actor'
import type {Label, LabelValueDefinition, SelfLabels} from './label'
import type {Query} from './method'

interface LabelerPolicies {
  labelValues: string[]
  /**
   * Optional, so a value can appear in `labelValues` with no definition here; code that looks one
   * up by `identifier` must allow for finding none.
   */
  labelValueDefinitions?: LabelValueDefinition[]
}

/** The record "self" with which an account offers a labeling service. */
export interface LabelerService {
  $type: 'app.zudi.labeler.service'
  policies: LabelerPolicies
  labels?: SelfLabels
  reasonTypes?: string[]
  subjectTypes?: ('account' | 'record' | 'chat' | (string & {}))[]
  subjectCollections?: string[]
  createdAt: string
}

export interface LabelerView {
  $type?: 'app.zudi.labeler.defs#labelerView'
  uri: string
  cid: string
  creator: ProfileView
  likeCount?: number
  viewer?: {like?: string}
  labels?: Label[]
  indexedAt: string
}

/**
 * `$type` is dropped before extending, because the base fixes it to another literal and an
 * interface cannot redeclare a property with an incompatible type.
 */
export interface LabelerViewDetailed extends Omit<LabelerView, '$type'> {
  $type?: 'app.zudi.labeler.defs#labelerViewDetailed'
  policies: LabelerPolicies
  reasonTypes?: string[]
  subjectTypes?: string[]
  subjectCollections?: string[]
}

export interface LabelerTypes {
  'app.zudi.labeler.service': LabelerService
  'app.zudi.labeler.defs#labelerView': LabelerView
  'app.zudi.labeler.defs#labelerViewDetailed': LabelerViewDetailed
}

export interface LabelerMethods {
  /** With `detailed`, the answer holds detailed views, in the order the service likes. */
  'app.zudi.labeler.getServices': Query<
    {dids: string[]; detailed?: boolean},
    {
      /**
       * `$type` is required on both members, so check it before reading `policies`. As the order
       * is not fixed, match views to the requested `dids` through `creator`.
       */
      views: (
        | (Omit<LabelerView, '$type'> & {$type: 'app.zudi.labeler.defs#labelerView'})
        | (Omit<LabelerViewDetailed, '$type'> & {
            $type: 'app.zudi.labeler.defs#labelerViewDetailed'
          })
      )[]
    }
  >
}

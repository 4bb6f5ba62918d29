export interface FacetMention {
  $type: 'app.zudi.richtext.facet#mention'
  /** Empty while the handle is not resolved. */
  did: string
}

export interface FacetLink {
  $type: 'app.zudi.richtext.facet#link'
  uri: string
}

export interface FacetTag {
  $type: 'app.zudi.richtext.facet#tag'
  tag: string
}

/** A kind that this client does not know, such as another app's. */
interface FacetOther {
  $type: `com.mirvak.${string}`
}

export type FacetFeature = FacetMention | FacetLink | FacetTag | FacetOther

export interface Facet {
  $type?: 'app.zudi.richtext.facet'
  /** A range of the text's UTF-8 bytes. */
  index: {byteStart: number; byteEnd: number}
  features: FacetFeature[]
}

export interface RichTextTypes {
  'app.zudi.richtext.facet': Facet
  'app.zudi.richtext.facet#mention': FacetMention
  'app.zudi.richtext.facet#link': FacetLink
  'app.zudi.richtext.facet#tag': FacetTag
}

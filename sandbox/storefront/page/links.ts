/** An address as it was typed, when it leads to a web page. */
export function webAddress(typed: unknown): string | undefined {
  const text = typeof typed === 'string' ? typed.trim() : ''
  const address = /^[\w-]+(\.[\w-]+)+([/?#]|$)/.test(text) ? `https://${text}` : text
  const {protocol, href} = URL.canParse(address) ? new URL(address) : {}
  return protocol === 'https:' || protocol === 'http:' ? href : undefined
}

const PLACES: Record<string, [name: string, place: string]> = {
  instagram: ['Instagram', 'https://www.instagram.com/'],
  facebook: ['Facebook', 'https://www.facebook.com/'],
  tiktok: ['TikTok', 'https://www.tiktok.com/@'],
  youtube: ['YouTube', 'https://www.youtube.com/@'],
  whatsapp: ['WhatsApp', 'https://wa.me/'],
}

/** Sellers write the address of their page there, or only their name. */
export function socialLinks(look: object): {name: string; href: string}[] {
  return Object.entries(PLACES).flatMap(([key, [name, place]]) => {
    const typed = String((look as Record<string, unknown>)[key] ?? '').trim()
    if (!typed) return []
    if (typed.includes('/')) {
      const href = webAddress(typed)
      return href ? {name, href} : []
    }
    const own = key === 'whatsapp' ? typed.replace(/\D/g, '') : typed.replace(/^@/, '')
    return {name, href: place + encodeURIComponent(own)}
  })
}

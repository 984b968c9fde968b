import type { Picture } from './shapes.ts'
import { app } from './tables/app.ts'
import { brandPages } from './tables/brands.ts'
import { social } from './tables/circles.ts'
import { health } from './tables/health.ts'
import { records } from './tables/records.ts'
import { localShop } from './tables/shop.ts'
import { shopping } from './tables/shopping.ts'

const FOLDER = '/static/images/'

/** Every picture by its address. In the tables a name without a slash before it lies under /static/images/. */
export const table = new Map<string, Picture>(
  Object.entries({ ...app, ...social, ...shopping, ...health, ...records, ...brandPages, ...localShop }).map(
    ([name, one]) => [name.startsWith('/') ? name : FOLDER + name, one],
  ),
)

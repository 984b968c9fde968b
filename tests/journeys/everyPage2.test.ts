import { visitPages } from './visits'

visitPages(2, 4)

/*
 * Keeps each business's products, their total and its product categories. Product changes go
 * through one function that derives the total from the new list, while categories are plain lists
 * without a total. After a product is created or updated, the business is also marked according to
 * whether it still needs an active product. That step reads the stored list, so it has to follow
 * the change.
 */
import { changeListOf } from "@/business/lists/perBusiness";
import {
  findById,
  type Id,
  type ListEntry,
  removeEntry,
  replaceEntry,
  upsertFirst,
} from "@/business/lists/recordLists";
import type { OwnerBusinessState as State } from "@/business/owner/OwnerBusinessState";
import { compareProducts, type Product } from "@/business/vocabulary/products";
import { type ForBusiness, patchBusiness } from "./reducerPieces";

/** The service sends all products of a business at once, so the total is the length of the list. */
function changeProducts(state: State, businessId: string | undefined, change: (products: Product[]) => Product[]) {
  if (!businessId) return;
  const stored = state.productList[businessId]?.products ?? [];
  const products = change(stored);
  // The list is written only if `change` returns another array, so returning the same array means
  // that nothing changed. Removing one of three products stores the other two with a total of 2.
  if (products !== stored) state.productList[businessId] = { total: products.length, products };
}

export function refreshNeedCreateProduct(state: State, businessId: string | undefined): void {
  // A missing list gives undefined here, which counts like a list without active products:
  // `need_create_product` becomes true.
  const hasActive = state.productList[businessId ?? ""]?.products.some(({ is_active }) => is_active);
  patchBusiness(state, businessId, { need_create_product: !hasActive });
}

export const productReducers = {
  fetchProductListSuccess(state: State, { payload }: ForBusiness<{ response?: { products?: Product[] } }>) {
    // `toSorted` returns a copy, so the payload's array keeps its order. A missing response stores
    // an empty list with a total of 0.
    changeProducts(state, payload.businessId, () => payload.response?.products?.toSorted(compareProducts) ?? []);
  },
  duplicateProductListSuccess(state: State, { payload: { businessId, data } }: ForBusiness<{ data?: Product[] }>) {
    // The spread creates a new array, so sorting in place does not disturb the stored one.
    if (data?.length) changeProducts(state, businessId, (products) => [...products, ...data].sort(compareProducts));
  },
  createProductSuccess(state: State, { payload: { businessId, product } }: ForBusiness<{ product: Product }>) {
    changeProducts(state, businessId, (products) => [product, ...products].sort(compareProducts));
    refreshNeedCreateProduct(state, businessId);
  },
  /** The list is sorted again only if the product's type has changed. */
  updateProductListSuccess(state: State, { payload: { businessId, data } }: ForBusiness<{ data: Product }>) {
    changeProducts(state, businessId, (products) => {
      // A product that is not in the list has no former type, so the result is not sorted in that
      // case.
      const former = findById(products, data.id);
      const updated = replaceEntry(products, data);
      return former && former.type !== data.type ? updated.sort(compareProducts) : updated;
    });
    refreshNeedCreateProduct(state, businessId);
  },
  deleteBusinessProductSuccess(state: State, { payload }: ForBusiness<{ productId: Id }>) {
    changeProducts(state, payload.businessId, (products) => removeEntry(products, payload.productId));
  },

  createOrUpdateProductCategorySuccess(
    state: State,
    { payload }: ForBusiness<{ productCategoryList?: ListEntry[]; isOverriding?: boolean }>,
  ) {
    // With `isOverriding` and no categories given, the stored list becomes empty. Without it, the
    // same payload leaves the list as it is.
    const given = payload.productCategoryList ?? [];
    changeListOf(state.productCategoryList, payload.businessId, (categories) =>
      payload.isOverriding ? given : given.reduce(upsertFirst, categories),
    );
  },
  deleteProductCategorySuccess(state: State, { payload }: ForBusiness<{ productCategoryId?: Id }>) {
    changeListOf(state.productCategoryList, payload.businessId, (categories) =>
      removeEntry(categories, payload.productCategoryId),
    );
  },
};
